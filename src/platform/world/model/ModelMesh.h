// A model's shapes as triangles, as the graphics card wants them.
#pragma once

#include "platform/world/Model.h"

namespace platform {

struct MeshCorner
{
    glm::vec3 position;
    std::array<int8_t, 4> normal;        ///< the last one: how open the place is to the sky's light
    std::array<uint8_t, 4> color;        ///< the last one: how much it glows by itself
    std::array<uint8_t, 4> node;         ///< the second one: how late stains come to the place
};

struct Mesh
{
    std::vector<MeshCorner> corners;
    std::vector<uint16_t> indices;
};

struct ModelMesh
{
    Mesh body;
    Mesh hull;                           ///< simpler, for outlines
    Mesh shade;                          ///< throws the shadow from afar, no more of the hull than is seen of that; empty for near ones
    float height = 0, reach = 0;         ///< its top, and how far it goes from its middle
};

ModelMesh MakeMesh(Model const& model, bool isFar);

}
