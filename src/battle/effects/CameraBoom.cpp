#include "battle/effects/CameraBoom.h"

#include "battle/BattleContext.h"

namespace ziz::Battle {

namespace {

constexpr float LowestCamera = 3;
constexpr float Room = 3, GivingWay = 10;    // around a body; where the camera begins to rise over it
constexpr float Giant = 24;                  // so high that nobody looks over it from behind
constexpr float Nearest = 0.6f;              // of the way; nearer, the machine would hide whom it fights: rather one looks through what is behind it
constexpr float GivingSpeed = 2.5f, ReturnSpeed = 0.8f;      // in ways a second

struct Body
{
    glm::vec3 place;
    float radius, height;
};

/// Everyone on the field but the one whom the camera looks at.
template <class Answer>
void ForEachBody(BattleContext const& battle, glm::vec3 looked, Answer answer)
{
    auto const tell = [&](Body const& body) {
        if (std::hypot(body.place.x - looked.x, body.place.z - looked.z) > 1)
            answer(body);
    };
    for (auto const* unit : battle.units->ActiveUnits())
        tell(unit->IsGate() ? Body{unit->Position(), 18, 30} : Body{unit->Position(), unit->Radius(), 17});
    for (auto const* enemy : battle.enemies->Enemies())
        tell({enemy->Position(), enemy->Radius(), float(enemy->Stats().master->height)});
}

}

/// How much of the way leads to no giant.
float CameraBoom::FreeOfGiants(glm::vec3 looked, glm::vec3 wanted) const
{
    float free = 1;
    glm::vec2 const from(looked.x, looked.z), way = glm::vec2(wanted.x, wanted.z) - from;
    float const length = glm::length(way);
    if (length < 1)
        return 1;
    ForEachBody(battle, looked, [&](Body const& body) {
        if (body.height < Giant || wanted.y > body.height + Room)
            return;
        auto const to = glm::vec2(body.place.x, body.place.z) - from;
        float const ahead = glm::dot(to, way) / length, aside = std::abs(to.x * way.y - to.y * way.x) / length, wide = body.radius + Room;
        if (ahead < 0 || aside > wide)
            return;
        float const met = (ahead - std::sqrt(wide * wide - aside * aside)) / length;
        if (met > Nearest)
            free = std::min(free, met);
    });
    return free;
}

/// The nearer a body comes, the higher the camera.
float CameraBoom::HeightOver(glm::vec3 place) const
{
    float height = LowestCamera;
    ForEachBody(battle, glm::vec3(HUGE_VALF), [&](Body const& body) {
        float const away = std::hypot(body.place.x - place.x, body.place.z - place.z) - body.radius - Room;
        if (away < GivingWay && body.height + Room > place.y)
            height = std::max(height, glm::mix(body.height + Room, std::min(place.y, body.height + Room), std::clamp(away / GivingWay, 0.0f, 1.0f)));
    });
    return height;
}

glm::vec3 CameraBoom::Fit(StageWalls const& walls, glm::vec3 looked, glm::vec3 wanted, float seconds)
{
    float const free = std::max(std::min(walls.FreeShare(looked, wanted), FreeOfGiants(looked, wanted)), Nearest);
    share += std::clamp(free - share, -GivingSpeed * seconds, ReturnSpeed * seconds);
    auto place = glm::mix(looked, wanted, share);
    place.y = std::max(place.y, HeightOver(place));
    return place;
}

}
