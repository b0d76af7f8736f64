// A machine or a thing as a tree of named nodes, read from a text file. See docs/content.md.
#pragma once

#include "platform/graphics/Color.h"

#include <glm/mat4x4.hpp>

namespace platform {

struct Shape;

struct ModelNode
{
    enum Kind : uint8_t { Other, Foot, Hand };

    std::string name;
    int parent = -1;
    glm::vec3 position{0};
    glm::vec3 degrees{0};
    Kind kind = Other;
    glm::vec3 built{0};              ///< where it lies in the model before anything moves
    float toes = 0, heel = 0;        ///< how far a foot's shapes go ahead of it and behind it
};

/// A shape on a node.
struct ModelPart
{
    std::shared_ptr<Shape const> shape;
    int node = 0;
    bool isMirrored = false;
};

struct Model
{
    std::string name;
    std::vector<ModelNode> nodes;                ///< parents first
    std::vector<ModelPart> parts;
    std::map<std::string, Color, std::less<>> paint;
    std::string motions;                         ///< the file of its animator's states; empty if it has none

    /// -1 if it has none of this name.
    int Find(std::string_view node) const;

    /// Each file is read once and kept as long as someone shows it.
    static std::shared_ptr<Model const> Load(std::filesystem::path const& file);
};

/// In the order of scale, turn and move; degrees around each axis.
glm::mat4 PlaceAt(glm::vec3 position, glm::vec3 degrees, glm::vec3 scale = glm::vec3(1));
/// Neither scaled nor turned.
inline glm::mat4 PlaceAt(glm::vec3 position)
{
    glm::mat4 place(1);
    place[3] = glm::vec4(position, 1);
    return place;
}

}
