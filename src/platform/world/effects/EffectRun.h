// An effect while it plays. The same calls give the same picture.
#pragma once

#include "platform/world/effects/EffectKind.h"

#include <glm/mat4x4.hpp>

namespace platform {

class EffectRun
{
public:
    EffectRun(EffectKind const& kind, int seed) : kind(&kind), seed(uint32_t(seed) * 7919 + 1), number(seed) {}

    /// Goes on until it is so old; what comes begins at `place`.
    void Play(float age, float end, glm::mat4 const& place);
    void Show(SpriteList& list, glm::mat4 const& place, glm::vec3 tint, glm::vec3 eye, float opacity) const;

private:
    struct Piece
    {
        glm::vec3 start, way;
        float speed, born, life, chance;
        int emitter;
    };

    float Chance();
    void Emit(int emitter, int index, float born, glm::mat4 const& place);
    void Show(SpriteList& list, Piece const& piece, glm::mat4 const& place, glm::vec3 tint, glm::vec3 eye, float opacity) const;

    EffectKind const* kind;
    uint32_t seed;
    int number;
    float age = -1;
    std::vector<Piece> pieces;
};

}
