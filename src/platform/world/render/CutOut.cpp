#include "platform/world/render/CutOut.h"

#include "platform/world/render/WorldRenderer.h"

namespace platform {

/// What a picture before black and one before white have in common is what stands there.
Bitmap CutOut(WorldPicture picture, glm::ivec2 size)
{
    WorldRenderer renderer;
    ScreenBuffers const buffers(size, {.samples = 4, .hasFinish = false});
    picture.hasSurroundings = false;
    auto const take = [&](Color const& background) {
        picture.background = background;
        renderer.Draw(picture, buffers);
        return WorldRenderer::Read(buffers);
    };
    auto black = take(Black);
    auto const white = take(White);
    for (size_t i = 0; i < black.pixels.size(); i += 4)
    {
        int const alpha = std::clamp(255 - (white.pixels[i + 1] - black.pixels[i + 1]), 0, 255);
        for (size_t color = i; color < i + 3; ++color)
            black.pixels[color] = uint8_t(alpha ? std::min(255, black.pixels[color] * 255 / alpha) : 0);
        black.pixels[i + 3] = uint8_t(alpha);
    }
    return black;
}

}
