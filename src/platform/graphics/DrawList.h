// What one frame shows, back to front. Neighbours in the list that can be drawn at once are.
#pragma once

#include "platform/Geometry.h"
#include "platform/graphics/Color.h"

namespace platform {

class GlyphCache;
class Sprite;
class TextLayout;
class Texture;
class TextureStore;
struct TextureArea;

/// A corner of a free shape. `uv` goes from (0, 0), the sprite's lower left, to (1, 1).
struct DrawPoint
{
    glm::vec2 position{0};
    glm::vec2 uv{0};
    Color color = White;
};

/// Remembers where something was drawn, so that the next frame can repeat it.
class DrawPiece
{
    friend class DrawList;

    uint64_t frame = 0;              ///< of the list that has it; 0 if it can't be repeated
    uint64_t lastFrame = 0;          ///< from then on it is drawn anew, which keeps its glyphs in use
    size_t begin = 0, end = 0;
    uint32_t texture = 0;
    uint32_t movingPictures = 0;     ///< how many there had been
};

class DrawList
{
public:
    DrawList(TextureStore& textures, GlyphCache& glyphs);

    /// Where what follows is drawn: from its own plane to the window's pixels, y upward.
    void SetTransform(Affine const& toPixels) { transform = toPixels; }

    /// How many pixels a unit of the canvas has when nothing is animated: text is made sharp for that.
    void SetResolution(float pixelsPerUnit) { resolution = pixelsPerUnit; }

    /// Leaves out what lies beyond `pixels`, and beyond the clip that was in force before.
    void PushClip(Rect const& pixels);
    void PopClip();
    Rect const& Clip() const { return clips.back(); }
    /// Corners in the window's pixels that are left out too.
    void SetCut(CutCorners const& corners) { cut = corners; }
    /// What is drawn then adds its light to what is behind it.
    void SetGlowing(bool isGlowing) { colorMask = isGlowing ? 0x00ffffff : 0xffffffff; }

    void Fill(Rect const& rect, Color const& color);

    /// Stretches the sprite over the rectangle; its border keeps its size.
    void Draw(Sprite const& sprite, Rect const& rect, Color const& color = White);

    /// A part of a sprite, without regard to its border.
    void Draw(Sprite const& sprite, Rect const& part, Rect const& rect, Color const& color);

    /// A texture that something else draws, such as a view of the world in 3D.
    void DrawTexture(uint32_t texture, Rect const& rect, Color const& color);

    /// `corner` is the upper left one of the text's box. Glyphs with a colour of their own take only the alpha,
    /// but for those of an outline.
    void Draw(TextLayout const& text, glm::vec2 corner, Color const& color, bool isOutline = false);

    /// A convex shape given by its corners in order; without a sprite it is plain.
    void DrawShape(std::span<DrawPoint const> corners, Sprite const* sprite = nullptr);

    /// Remembers what is drawn between these two.
    void Begin(DrawPiece& piece);
    void End(DrawPiece& piece) const;
    /// Draws it as in the frame before; false if that is not possible. Whoever asks knows that it still looks the same.
    bool Repeat(DrawPiece& piece);

private:
    friend class Renderer;

    struct Vertex
    {
        glm::vec2 position;
        glm::vec2 uv;
        float page;                  ///< of the shared pages
        uint32_t color;
    };

    /// Everything is stored as four corners, so that one list of indices serves all frames.
    struct Quad
    {
        Quad(glm::vec2 corner, glm::vec2 right, glm::vec2 up, TextureArea const& area, uint32_t color);
        Quad(Vertex const& a, Vertex const& b, Vertex const& c, Vertex const& d) : corners{a, b, c, d} {}

        Vertex corners[4];
    };

    /// What one call draws.
    struct Batch
    {
        uint32_t texture = 0;        ///< 0 is the shared pages
        size_t begin = 0;            ///< its first quad
    };

    void Clear(Rect const& area);
    TextureArea const& AreaOf(Sprite const& sprite);
    bool IsInSight(Rect const& pixels) const;
    void AddQuad(glm::vec2 corner, glm::vec2 right, glm::vec2 up, TextureArea const& area, uint32_t color);
    void AddShape(std::span<Vertex const> corners, uint32_t texture);
    void UseTexture(uint32_t texture);

    TextureStore& textures;
    GlyphCache& glyphs;
    std::vector<Quad> quads;
    std::vector<Quad> quadsBefore;       ///< of the frame before
    uint64_t frame = 0, frameBefore = 0;
    bool hasMoving = false;              ///< the piece being drawn shows a picture that changes
    std::vector<Batch> batches;
    std::vector<Rect> clips;
    Affine transform;
    float resolution = 1;
    CutCorners cut;
    uint32_t colorMask = 0xffffffff;     ///< colours hold their alpha already: without one of their own they are added
};

}
