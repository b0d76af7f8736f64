#include "platform/world/render/WorldRenderer.h"

#include "platform/world/render/Grid.h"
#include "platform/world/render/Shaders.h"
#include "platform/world/render/SpriteBuffer.h"
#include "platform/world/render/WorldProgram.h"
#include "platform/world/stage/StagePainter.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

namespace platform {

using glm::mat4;
using glm::vec2;
using glm::vec3;
using glm::vec4;

namespace {

GlTexture MakeTexture(Bitmap const& picture, int wrap)
{
    auto texture = MakeGlTexture();
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture.size.x, picture.size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    for (auto const side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, wrap);
    return texture;
}

vec2 OnGround(float x, float y) { return vec2(std::sin(x * 6.2831853f), std::cos(x * 6.2831853f)) * 1600.f * y * y; }
vec2 OnSky(float x, float y) { return {x, y}; }

/// Follows the eye in whole pixels of the map, so that the shadows' edges stand still.
mat4 ShadowCamera(WorldPicture const& picture, int size)
{
    auto const reach = picture.shadowReach, fall = std::max(0.02f, -picture.forward.y);
    auto const ahead = std::min(picture.eye.y / fall, reach * 0.8f);
    auto const seen = vec3(picture.eye.x + picture.forward.x * ahead, 0, picture.eye.z + picture.forward.z * ahead);
    auto const focus = picture.shadowFocus.value_or(seen);
    auto const& light = picture.stage->light;
    auto camera = glm::orthoLH_NO(-reach, reach, -reach, reach, 0.f, reach * 3)
                * glm::lookAtLH(focus + light.from * std::min(reach * 1.5f, light.roof), focus, vec3(0, 0, 1));
    auto const origin = vec2(camera[3]) * float(size) / 2.f;
    auto const step = (glm::round(origin) - origin) * 2.f / float(size);
    camera[3] += vec4(step, 0, 0);
    return camera;
}

}

/// The same as `Frame` in the shaders.
struct WorldRenderer::FrameValues
{
    struct alignas(16) Vector
    {
        vec3 value;
    };

    mat4 camera, shadowCamera;
    Vector eye, sun, sunColor, shadeColor, bounceColor, rimColor, fogColor, fogGlow, shadowTint;
    vec4 fog;
    vec2 pixel;
    float reach, time;
};

struct WorldRenderer::Programs
{
    GlProgram unit = MakeWorldProgram(shaders::UnitVertex, shaders::UnitFragment);
    GlProgram outline = MakeWorldProgram(shaders::OutlineVertex, shaders::OutlineFragment);
    GlProgram edge = MakeWorldProgram(shaders::EdgeVertex, shaders::OutlineFragment);
    GlProgram silhouette = MakeWorldProgram(shaders::SilhouetteVertex, shaders::SilhouetteFragment);
    GlProgram shadow = MakeWorldProgram(shaders::ShadowVertex, shaders::ShadowFragment);
    GlProgram ground = MakeWorldProgram(shaders::GroundVertex, shaders::GroundFragment);
    GlProgram sky = MakeWorldProgram(shaders::SkyVertex, shaders::SkyFragment);
    GlProgram shade = MakeWorldProgram(shaders::ShadeVertex, shaders::ShadeFragment);
    GlProgram sprite = MakeWorldProgram(shaders::SpriteVertex, shaders::SpriteFragment);
};

struct WorldRenderer::Surroundings
{
    Grid ground{32, 16, OnGround};
    Grid sky{32, 8, OnSky};
    SpriteBuffer shades, sprites;

    struct StageMaps
    {
        std::shared_ptr<StageData const> stage;
        GlTexture ground, grain, sky;
    };
    std::vector<StageMaps> stages;               ///< several cameras may show one each; the latest is the last
};

WorldRenderer::WorldRenderer() : programs(std::make_unique<Programs>()), surroundings(std::make_unique<Surroundings>()), frameValues(MakeGlBuffer()) {}

WorldRenderer::~WorldRenderer() = default;

void WorldRenderer::UseStage(std::shared_ptr<StageData const> const& stage)
{
    constexpr size_t MostStages = 3;
    auto& stages = surroundings->stages;
    auto const known = std::ranges::find(stages, stage, &Surroundings::StageMaps::stage);
    if (known != stages.end())
        std::rotate(known, known + 1, stages.end());
    else
    {
        if (stages.size() == MostStages)
            stages.erase(stages.begin());
        auto const pictures = PaintStage(*stage);
        stages.push_back({stage, MakeTexture(pictures.ground, GL_CLAMP_TO_EDGE), MakeTexture(pictures.grain, GL_REPEAT), MakeTexture(pictures.sky, GL_CLAMP_TO_EDGE)});
    }
    BindTexture(TextureSlot::Map, stages.back().ground);
    BindTexture(TextureSlot::Grain, stages.back().grain);
    BindTexture(TextureSlot::SkyMap, stages.back().sky);
}

void WorldRenderer::SetValues(WorldPicture const& picture, mat4 const& shadowCamera, ScreenBuffers const& into)
{
    auto const& [light, fog] = std::tie(picture.stage->light, picture.stage->fog);
    auto const onMap = glm::translate(mat4(1), vec3(0.5f)) * glm::scale(mat4(1), vec3(0.5f)) * shadowCamera;
    FrameValues const values{
        .camera = picture.projection * picture.view, .shadowCamera = onMap, .eye = {picture.eye}, .sun = {light.from}, .sunColor = {vec3(light.sun) * light.strength},
        .shadeColor = {vec3(light.shade)}, .bounceColor = {vec3(light.bounce)}, .rimColor = {vec3(light.rim)}, .fogColor = {vec3(fog.color)}, .fogGlow = {vec3(fog.glow)},
        .shadowTint = {vec3(light.shadow)}, .fog = {picture.hasSurroundings ? fog.density : 0, fog.share, fog.height, 1.7f},
        .pixel = 1.f / vec2(into.size), .reach = picture.stage->ground.reach, .time = picture.seconds};
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, frameValues);
    glBufferData(GL_UNIFORM_BUFFER, sizeof values, &values, GL_STREAM_DRAW);
}

void WorldRenderer::Draw(WorldPicture const& picture, ScreenBuffers const& into, std::optional<glm::ivec2> window)
{
    auto const& quality = into.quality;
    auto const shadowCamera = ShadowCamera(picture, std::max(quality.shadowSize, 1));
    figures.Prepare(picture, shadowCamera, into.size.y, quality);
    SetValues(picture, shadowCamera, into);
    if (picture.hasSurroundings)
        UseStage(picture.stage);
    BindTexture(TextureSlot::Nodes, figures.Nodes());

    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    glDepthMask(true);
    glDepthFunc(GL_LEQUAL);
    glFrontFace(GL_CW);
    DrawShadows(quality.shadowSize);

    glBindFramebuffer(GL_FRAMEBUFFER, into.Scene());
    glViewport(0, 0, into.size.x, into.size.y);
    auto const& background = picture.hasSurroundings ? picture.stage->fog.color : picture.background;
    glClearColor(background.r, background.g, background.b, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    if (figures.HasSilhouettes())
        DrawSilhouettes();
    if (quality.hasOutline)
    {
        glCullFace(GL_FRONT);
        glUseProgram(figures.HasEdges() ? programs->edge : programs->outline);
        figures.Draw(FigureDrawer::Outline);
        glCullFace(GL_BACK);
    }
    glUseProgram(programs->unit);
    figures.Draw(FigureDrawer::Early);
    if (picture.hasSurroundings)
        DrawSurroundings();
    // Without a graphics card, the ground is filled while these bodies' corners are worked out.
    glUseProgram(programs->unit);
    figures.Draw(FigureDrawer::Late);

    glEnable(GL_BLEND);
    DrawSprites(picture.sprites, quality.hasFinish);
    DrawEchoes();
    glDisable(GL_BLEND);

    glDisable(GL_CULL_FACE);
    glDepthMask(false);
    finish.Draw(into, picture, window);
    glDepthMask(true);
    glDisable(GL_DEPTH_TEST);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void WorldRenderer::DrawShadows(int size)
{
    bool const hasShadows = size > 0;
    size = std::max(size, 1);
    if (shadow.size.x != size)
        shadow = RenderTarget(glm::ivec2(size), GL_DEPTH_COMPONENT16);
    BindTexture(TextureSlot::ShadowMap, 0);
    glBindFramebuffer(GL_FRAMEBUFFER, shadow.frame);
    glViewport(0, 0, size, size);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 4);
    // The border stays free, or what touches it would throw its shadow over all that lies beyond the map.
    glEnable(GL_SCISSOR_TEST);
    glScissor(1, 1, std::max(size - 2, 0), std::max(size - 2, 0));
    glUseProgram(programs->shadow);
    if (hasShadows)
        figures.Draw(FigureDrawer::Shadow);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_POLYGON_OFFSET_FILL);
    BindTexture(TextureSlot::ShadowMap, shadow.texture);
}

void WorldRenderer::DrawSurroundings()
{
    glDisable(GL_CULL_FACE);
    glDepthMask(false);
    glUseProgram(programs->sky);
    surroundings->sky.Draw();
    glUseProgram(programs->ground);
    surroundings->ground.Draw();
    glDepthMask(true);
    glEnable(GL_CULL_FACE);
}

/// All that comes later covers them where it stands before what hides them.
void WorldRenderer::DrawSilhouettes()
{
    glUseProgram(programs->unit);
    figures.Draw(FigureDrawer::Things);
    glDepthFunc(GL_GREATER);
    glDepthMask(false);
    glUseProgram(programs->silhouette);
    figures.DrawSilhouettes(programs->silhouette);
    glDepthMask(true);
    glDepthFunc(GL_LEQUAL);
}

void WorldRenderer::DrawSprites(SpriteList const& sprites, bool hasFinish)
{
    glDisable(GL_CULL_FACE);
    glDepthMask(false);
    glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
    glUseProgram(programs->shade);
    surroundings->shades.Fill({&sprites.shades});
    surroundings->shades.Draw();

    glUseProgram(programs->sprite);
    surroundings->sprites.Fill({&sprites.floor, &sprites.air});
    auto const draw = [&](bool isHalo) {
        glUniform1f(glGetUniformLocation(programs->sprite, "isHalo"), isHalo);
        surroundings->sprites.Draw();
    };
    draw(false);
    if (hasFinish)
    {
        glColorMask(false, false, false, true);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        draw(true);
        glColorMask(true, true, true, true);
    }
    glDepthMask(true);
}

/// After all that is to be seen through them.
void WorldRenderer::DrawEchoes()
{
    glEnable(GL_CULL_FACE);
    glBlendColor(0, 0, 0, 0.01f);    // a trace of alpha: something stands there
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_CONSTANT_ALPHA, GL_ONE);
    glUseProgram(programs->unit);
    figures.DrawEchoes();
}

Bitmap WorldRenderer::Read(ScreenBuffers const& drawn)
{
    Bitmap upsideDown(drawn.size), picture(drawn.size);
    glBindFramebuffer(GL_FRAMEBUFFER, drawn.result.frame);
    glReadPixels(0, 0, drawn.size.x, drawn.size.y, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    for (int y = 0; y < drawn.size.y; ++y)
        std::memcpy(picture.At(0, y), upsideDown.At(0, drawn.size.y - 1 - y), size_t(drawn.size.x) * 4);
    return picture;
}

}
