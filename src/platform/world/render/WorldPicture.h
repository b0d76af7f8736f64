// What one camera sees in one frame. The renderer knows nothing else.
#pragma once

#include "platform/world/Model.h"
#include "platform/world/render/Lens.h"
#include "platform/world/render/Sprite3D.h"
#include "platform/world/stage/StageData.h"

namespace platform {

struct Figure
{
    std::shared_ptr<Model const> model;
    glm::mat4 place;
    std::vector<glm::mat4> const* nodes;     ///< in the model's own space
    std::optional<Color> glow;
    Color flash{0};
    Color stains{0};
    Color edge{0};
    Color silhouette{0};                     ///< seen through what hides it
    float opacity = 1;                       ///< below 1 it is an echo
    bool castsShadow = true;
    bool isThing = false;                    ///< stands around on the stage
};

struct WorldPicture
{
    std::vector<Figure> figures;
    SpriteList sprites;
    std::shared_ptr<StageData const> stage;

    glm::mat4 view{1}, projection{1};
    glm::vec3 eye{0}, forward{0, 0, 1};
    float fieldOfView = 40;
    Lens lens;
    float seconds = 0;                       ///< since the start, for what moves by itself
    float shadowReach = 140;                 ///< how far from the eye there are shadows
    std::optional<glm::vec3> shadowFocus;    ///< the middle of what throws shadows; none finds it by the view
    bool hasSurroundings = true;             ///< sky and ground
    Color background{0};                     ///< without them
};

}
