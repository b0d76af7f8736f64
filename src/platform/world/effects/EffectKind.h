// Effects as the files in content/world/effects describe them. See docs/content.md.
#pragma once

#include "platform/Enum.h"
#include "platform/graphics/Color.h"
#include "platform/world/render/Sprite3D.h"

namespace platform {

/// Each piece picks its own value.
struct Range
{
    float low = 0, high = 0;

    float At(float chance) const { return low + (high - low) * chance; }
};

/// What changes over a piece's life, from key to key. They stand closer together at its beginning, since everything here is quick first.
template <class Key>
struct Course
{
    std::array<Key, 8> keys{};
    int last = 0;
};

/// Faces the eye, or lies along its way, across it as a shell, flat, on the floor, or from end to end of the place.
ENUM(Lies, eye, way, flat, floor, shell, span)

struct Emitter
{
    SpriteShape shape = SpriteShape::Glow;
    Lies lies = Lies::eye;
    bool isAhead = false, follows = false;
    int count = 0;
    float rate = 0, after = 0, lasting = 0;
    Range life, angle, far, speed;
    std::array<Range, 3> at;
    float drag = 0, pull = 0, cover = 1, shine = 0;
    Course<Range> size, stretch, turn, open, fade;
    Course<Color> color;             ///< the last number: how much of the tint comes on top

    /// How many pieces it has sent when it is so old.
    int CountUntil(float age) const;
};

struct EffectKind
{
    std::vector<Emitter> emitters;
    float length = 0;
    float longestLife = 0;
    bool isEndless = false;          ///< plays until it is stopped

    /// An unknown name gives one line in the log and an effect that is over at once.
    static EffectKind const& Find(std::string_view name);
    /// Of all there are, by the alphabet, without those that are only another name for one.
    static std::vector<std::string_view> Names();
};

}
