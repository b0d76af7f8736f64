// Draws pictures of the world in 3D with a handful of calls each. Create it after the window, destroy it before.
#pragma once

#include "platform/graphics/Bitmap.h"
#include "platform/world/render/FigureDrawer.h"
#include "platform/world/render/ScreenFinish.h"

namespace platform {

class WorldRenderer
{
public:
    WorldRenderer();
    ~WorldRenderer();

    /// Ends in the buffers' result, or in the window if its size is given.
    void Draw(WorldPicture const& picture, ScreenBuffers const& into, std::optional<glm::ivec2> window = {});
    static Bitmap Read(ScreenBuffers const& drawn);

    int Triangles() const { return figures.Triangles(); }

private:
    struct FrameValues;
    struct Programs;
    struct Surroundings;

    void SetValues(WorldPicture const& picture, glm::mat4 const& shadowCamera, ScreenBuffers const& into);
    void UseStage(std::shared_ptr<StageData const> const& stage);
    void DrawShadows(int size);
    void DrawSurroundings();
    void DrawSilhouettes();
    void DrawSprites(SpriteList const& sprites, bool hasFinish);
    void DrawEchoes();

    FigureDrawer figures;
    std::unique_ptr<Programs> programs;
    std::unique_ptr<Surroundings> surroundings;
    ScreenFinish finish;
    GlBuffer frameValues;
    RenderTarget shadow;
};

}
