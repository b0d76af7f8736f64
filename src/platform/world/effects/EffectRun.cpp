#include "platform/world/effects/EffectRun.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace platform {

using glm::mat3;
using glm::mat4;
using glm::vec3;
using glm::vec4;

namespace {

constexpr float MuchOfPicture = 0.12f, MostOfPicture = 0.3f;    // the size of a piece by its distance

/// Only a place's third axis may be longer, for what spans it or lies on the floor.
mat3 Turning(mat4 const& place)
{
    return {vec3(place[0]), vec3(place[1]), glm::normalize(vec3(place[2])) * glm::length(vec3(place[0]))};
}

template <class Key>
std::pair<size_t, float> Find(Course<Key> const& course, float when)
{
    auto const at = when * float(course.last);
    return {size_t(at), at - std::floor(at)};
}

float At(Course<Range> const& course, float when, float chance)
{
    auto const [key, part] = Find(course, when);
    return glm::mix(course.keys[key].At(chance), course.keys[key + 1].At(chance), part);
}

vec3 At(Course<Color> const& course, float when, vec3 tint)
{
    auto const [key, part] = Find(course, when);
    auto const paint = glm::mix(course.keys[key], course.keys[key + 1], part);
    return vec3(paint) + tint * paint.w;
}

/// Half the length and half the width of a piece of size 1.
std::pair<vec3, vec3> AxesOf(Lies lies, vec3 way, mat4 const& place, vec3 toEye)
{
    auto const scale = glm::length(vec3(place[0]));
    switch (lies)
    {
    case Lies::floor:
    case Lies::flat:
        return {vec3(place[2]) / scale, vec3(place[0]) / scale};
    case Lies::span:
        return {vec3(place[2]) / 2.f, glm::normalize(glm::cross(toEye, vec3(place[2])))};
    case Lies::way:
        way = glm::normalize(way);
        return {way, glm::normalize(glm::cross(toEye, way))};
    case Lies::shell:
        toEye = glm::normalize(way);
        break;
    case Lies::eye:
        break;
    }
    auto const across = glm::normalize(glm::cross(toEye, vec3(0, 1, 0.001f)));
    return {glm::cross(across, toEye), across};
}

}

float EffectRun::Chance()
{
    seed = seed * 1664525u + 1013904223u;
    return float(seed >> 8) / float(1 << 24);
}

void EffectRun::Play(float wanted, float end, mat4 const& place)
{
    for (int i = 0; i < int(kind->emitters.size()); ++i)
    {
        auto const& emitter = kind->emitters[size_t(i)];
        auto const last = emitter.CountUntil(std::min(wanted, end));
        for (int index = emitter.CountUntil(std::min(age, end)); index < last; ++index)
            Emit(i, index, emitter.after + (index < emitter.count ? 0 : float(index - emitter.count) / emitter.rate), place);
    }
    age = wanted;
    std::erase_if(pieces, [&](Piece const& piece) {
        bool const goesAtOnce = end < age && kind->emitters[size_t(piece.emitter)].follows;
        return goesAtOnce || age - piece.born >= piece.life;
    });
}

/// Turns by the golden angle, so that few pieces are spread evenly.
void EffectRun::Emit(int index, int count, float born, mat4 const& place)
{
    auto const& emitter = kind->emitters[size_t(index)];
    auto const share = emitter.count > 1 ? (float(count) + Chance()) / float(emitter.count) : Chance();
    auto const lean = glm::mix(std::cos(glm::radians(emitter.angle.low)), std::cos(glm::radians(emitter.angle.high)), share);
    auto const side = std::sqrt(std::max(0.f, 1 - lean * lean)), round = float(count + number) * 2.3999632f + Chance() * 0.5f;
    vec3 way(std::sin(round) * side, lean, std::cos(round) * side);
    if (emitter.isAhead)
        way = {way.x, way.z, way.y};

    vec3 start;
    for (int i = 0; i < 3; ++i)
        start[i] = emitter.at[size_t(i)].At(Chance());
    auto const far = way * emitter.far.At(Chance());
    if (emitter.follows)
        start += far;
    else
    {
        auto const turning = Turning(place);
        start = vec3(place * vec4(start, 1)) + turning * far;
        way = turning * way;
    }
    auto const speed = emitter.speed.At(Chance()), life = emitter.life.At(Chance());
    pieces.push_back({start, way, speed, born, life, Chance(), index});
}

void EffectRun::Show(SpriteList& list, mat4 const& place, vec3 tint, vec3 eye, float opacity) const
{
    for (int emitter = 0; emitter < int(kind->emitters.size()); ++emitter)
        for (auto const& piece : pieces)
            if (piece.emitter == emitter)
                Show(list, piece, place, tint, eye, opacity);
}

void EffectRun::Show(SpriteList& list, Piece const& piece, mat4 const& place, vec3 tint, vec3 eye, float opacity) const
{
    auto const& emitter = kind->emitters[size_t(piece.emitter)];
    auto const turning = Turning(place);
    auto const old = age - piece.born, when = std::sqrt(std::clamp(old / piece.life, 0.f, 1.f));
    auto const chance = piece.chance, other = chance * 37 - std::floor(chance * 37), scale = glm::length(turning[0]);
    auto const size = At(emitter.size, when, chance) * scale, fade = At(emitter.fade, when, other);
    if (size <= 0.01f || fade <= 0.01f)
        return;

    auto const slowed = std::exp(-emitter.drag * old), gone = (1 - slowed) / emitter.drag;
    auto const way = emitter.follows ? turning * piece.way : piece.way;
    auto position = (emitter.follows ? vec3(place * vec4(piece.start, 1)) : piece.start) + way * piece.speed * gone;
    position.y += emitter.pull * scale * (old - gone) / emitter.drag;
    bool const isFloor = emitter.lies == Lies::floor, isBall = emitter.shape == SpriteShape::Puff || emitter.shape == SpriteShape::Fire;
    if (isBall || emitter.pull < 0)
        position.y = std::max(position.y, size * (isBall ? 0.8f : 0.4f));
    if (isFloor)
        position.y = 0.15f;
    if (emitter.lies == Lies::span)
        position += vec3(place[2]) / 2.f;

    // What would fill the picture is looked through.
    auto const near = isFloor || emitter.lies == Lies::span ? 0 : size / glm::distance(eye, position);
    auto const clear = opacity * std::clamp((MostOfPicture - near) / (MostOfPicture - MuchOfPicture), 0.f, 1.f);
    if (clear <= 0.01f)
        return;

    auto const toEye = glm::normalize(eye - position);
    auto [along, across] = AxesOf(emitter.lies, way * (piece.speed * slowed + 0.001f) + vec3(0, emitter.pull * scale * gone, 0), place, toEye);
    if (auto const turn = glm::radians(At(emitter.turn, when, other)); turn != 0)
        std::tie(along, across) = std::pair(along * std::cos(turn) + across * std::sin(turn), across * std::cos(turn) - along * std::sin(turn));
    auto const length = emitter.lies == Lies::span ? 1 : size * At(emitter.stretch, when, other);
    auto const color = At(emitter.color, when, tint) * (emitter.cover > 0 ? emitter.cover : 1);

    // Nearer to the eye, so that what it bursts from does not cut it
    (isFloor ? list.floor : list.air).push_back({isFloor ? position : position + toEye * size * 0.5f, float(emitter.shape), along * length,
                                                 At(emitter.open, when, other), across * size, emitter.shine, vec4(color, emitter.cover) * (fade * clear)});
}

}
