// Where battles take place, as the files in content/world/stages describe it: light, air, ground, sky and what stands around.
#pragma once

#include "platform/Fields.h"
#include "platform/graphics/Color.h"

#include <glm/mat4x4.hpp>

namespace platform {

struct StageLight
{
    glm::vec3 from{0.4f, 0.8f, -0.4f};
    Color sun{1}, shade{0.5f}, bounce{0.4f}, rim{0.5f};
    Color shadow{0.6f};              ///< on the ground
    float strength = 0.8f;
    float roof = 1e9f;               ///< what is higher throws no shadow

    FIELDS(StageLight, from, sun, shade, bounce, rim, shadow, strength, roof)
};

/// Thickens with the square of the distance.
struct StageFog
{
    Color color{0.5f}, glow{0.6f};
    float density = 0.002f, share = 0.9f, height = 200;

    FIELDS(StageFog, color, glow, density, share, height)
};

struct StageSky
{
    Color top{0}, middle{0};
    std::optional<Color> low;
    Color cloud{0}, cloudShade{0}, sun{0}, aurora{0}, auroraTop{0};
    float cover = 0.5f, stars = 0;

    FIELDS(StageSky, top, middle, low, cloud, cloudShade, sun, aurora, auroraTop, cover, stars)
};

struct StageGround
{
    std::string kind = "Plain";
    Color low{0}, high{0}, rock{0}, road{0}, stone{0}, paint{0}, dust{0}, scorch{0}, marks{0}, far{0}, water{0};
    float grain = 0.5f, ripples = 0, glitter = 0;
    float way = 17, tile = 10;           ///< half a road's width, and a slab's
    float shore = 0, puddles = 0;        ///< where water begins, and how much lies before it
    float reach = 900;                   ///< how much of it the picture shows

    FIELDS(StageGround, kind, low, high, rock, road, stone, paint, dust, scorch, marks, far, water, grain, ripples, glitter, way, tile, shore, puddles, reach)
};

struct StageProp
{
    std::string model;
    glm::mat4 place;
};

/// What a lamp throws on the ground around it.
struct StagePool
{
    glm::vec2 at;
    float size;
    glm::vec3 color;
};

struct StageData
{
    std::string name;
    StageLight light;
    StageFog fog;
    StageSky sky;
    StageGround ground;
    std::vector<StageProp> props;
    std::vector<StagePool> pools;

    static std::shared_ptr<StageData const> Load(std::filesystem::path const& file);
};

}
