// A machine or a thing as a tree of named nodes, read from a text file. See docs/content.md.
#pragma once

#include "Common.h"

#include <glm/vec3.hpp>

namespace platform {

struct ModelNode
{
    std::string name;
    int parent = -1;
    glm::vec3 position{0};
    glm::vec3 degrees{0};
};

struct Model
{
    std::string name;
    std::vector<ModelNode> nodes;        ///< parents first

    /// -1 if it has none of this name.
    int Find(std::string_view node) const;

    /// Each file is read once and kept as long as someone shows it.
    static std::shared_ptr<Model const> Load(std::filesystem::path const& file);
};

}
