#include "platform/world/WorldFrame.h"

#include "platform/Clock.h"
#include "platform/world/Camera.h"
#include "platform/world/Effect.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/Stage.h"
#include "platform/world/Trail.h"
#include "platform/world/render/WorldRenderer.h"

#include <glm/common.hpp>

namespace platform {

namespace {

/// `tint` darkens, `flash` covers.
Color FlashOf(PropertyBlock const& own)
{
    auto const find = [&](std::string_view name) {
        auto const* value = own.Find(name);
        return value ? value : PropertyBlock::Global().Find(name);
    };
    if (auto const* flash = find("flash"))
        return *flash;
    auto const* tint = find("tint");
    if (!tint)
        return Transparent;
    auto const brightest = std::max({tint->r, tint->g, tint->b, 0.001f}), lowest = std::min({tint->r, tint->g, tint->b});
    auto const share = std::clamp(1 - lowest, 0.f, 1.f);
    return Color(glm::vec3(*tint) * (brightest - lowest) / brightest, share);
}

Figure FigureOf(ModelInstance const& model)
{
    Figure figure{.model = model.GetModel(), .place = model.Base(), .nodes = &model.Places(), .flash = FlashOf(model.properties),
                  .opacity = model.opacity, .castsShadow = model.castsShadow && model.opacity == 1};
    if (auto const* glow = model.properties.Find("glow"))
        figure.glow = *glow;
    if (auto const* stains = model.properties.Find("stains"))
        figure.stains = *stains;
    if (auto const* edge = model.properties.Find("edge"))
        figure.edge = *edge;
    if (auto const* silhouette = model.properties.Find("silhouette"))
        figure.silhouette = *silhouette;
    return figure;
}

/// Where feet stand, the ground gets none of the sky's light.
void ShadeFeet(SpriteList& list, Figure const& figure, Color const& shadow)
{
    constexpr float Deepest = 0.75f, Highest = 3;
    auto const size = glm::length(glm::vec3(figure.place[0]));
    for (size_t i = 0; i < figure.model->nodes.size(); ++i)
    {
        auto const& node = figure.model->nodes[i];
        if (node.kind != ModelNode::Foot)
            continue;
        glm::vec3 const place = figure.place * (*figure.nodes)[i][3];
        auto const lifted = place.y / size - node.built.y;
        auto const share = Deepest * std::clamp(1 - lifted / Highest, 0.f, 1.f);
        auto const radius = size * std::max(1.4f, (node.toes - node.heel) * 0.9f);
        if (share > 0)
            list.shades.push_back({.position = {place.x, 0.1f, place.z}, .along = {0, 0, radius}, .across = {radius, 0, 0},
                                   .color = glm::vec4(glm::vec3(shadow) * 0.25f, 1) * share});
    }
}

}

WorldPicture TakePicture(Camera const& camera)
{
    WorldPicture picture;
    picture.stage = camera.stage ? camera.stage : Stage::Current();
    picture.view = camera.View();
    picture.projection = camera.Projection();
    picture.eye = camera.Object().transform.Position();
    picture.forward = camera.Object().transform.Forward();
    picture.fieldOfView = camera.fieldOfView;
    picture.lens = camera.lens;
    picture.seconds = float(std::fmod(GetClock().unscaledTime, 3600));
    picture.shadowReach = camera.shadowReach;
    picture.hasSurroundings = camera.hasSurroundings;
    if (picture.hasSurroundings)
        picture.figures = PropsOf(picture.stage);
    for (auto const& [prop, opacity] : camera.seenThrough)
        if (prop < picture.figures.size())
            picture.figures[prop].opacity = opacity;
    for (auto const* model : ModelInstance::All())
        if (model->GetModel() && camera.layers.Has(model->Object().layer) && model->opacity > 0)
        {
            picture.figures.push_back(FigureOf(*model));
            if (picture.hasSurroundings && model->castsShadow && model->opacity == 1)
                ShadeFeet(picture.sprites, picture.figures.back(), picture.stage->light.shadow);
        }
    Effect::ShowAll(picture.sprites, picture.eye, camera.layers);
    Trail::ShowAll(picture.sprites, camera.layers);
    return picture;
}

WorldFrame::WorldFrame() = default;
WorldFrame::~WorldFrame() = default;

void WorldFrame::Draw(Camera const& camera, ScreenBuffers const& into, std::optional<glm::ivec2> window)
{
    if (!renderer)
        renderer = std::make_unique<WorldRenderer>();
    renderer->Draw(TakePicture(camera), into, window);
}

/// Coarser first: it saves most, and shows least.
void WorldFrame::Measure(double seconds, double most)
{
    constexpr size_t Frames = 15;
    constexpr double Smooth = 1 / 40.0;          // nothing is given up for more than that
    static constexpr WorldQuality steps[] = {{.scale = 0.8f}, {.scale = 0.67f, .shadowSize = 1024}, {.scale = 0.67f, .shadowSize = 512, .hasOutline = false, .finePixel = 0.05f},
                                             {.scale = 0.67f, .shadowSize = 0, .hasOutline = false, .hasFinish = false, .finePixel = 0.05f}};
    static size_t step = 0;
    static std::vector<double> times;
    if (step == std::size(steps))
        return;
    times.push_back(seconds);
    if (times.size() < Frames)
        return;
    auto const middle = times.begin() + Frames / 2;
    std::ranges::nth_element(times, middle);
    if (*middle > std::max(most, Smooth))
        possible = steps[step++];
    times.clear();
}

bool WorldFrame::Draw(glm::ivec2 window)
{
    bool hasDrawn = false;
    auto const quality = Quality();
    auto const size = glm::max(glm::ivec2(glm::vec2(window) * resolution * quality.scale), 1);
    for (auto const* camera : Camera::All())
    {
        if (camera->target)
        {
            Draw(*camera, camera->target->Buffers());
            continue;
        }
        if (!screen || screen->size != size || screen->quality != quality)
            screen = std::make_unique<ScreenBuffers>(size, quality);
        Draw(*camera, *screen, window);
        hasDrawn = true;
    }
    return hasDrawn;
}

}
