#include "battle/hud/Radar.h"

namespace ziz::Battle {

CONTENT_COMPONENT(Radar)

/// Only the largest enemies have larger dots.
static float SizeOf(Enemy const& enemy)
{
    constexpr float usual = 16, edge = 2;
    auto const& master = *enemy.Stats().master;
    return std::max(float(std::max(master.length, master.width)) + edge, usual) / usual;
}

void Radar::OnShow() { dot->SetActive(false); }

void Radar::OnLateUpdate()
{
    auto const* led = battle ? battle->units->PosessedUnit() : nullptr;
    if (!led)
        return;
    middle = led->Position();
    heading = glm::radians(battle->input.cameraHeading());
    float const facing = std::atan2(led->Forward().x, led->Forward().z);
    leader->transform.localRotation = glm::angleAxis(heading - facing, glm::vec3(0, 0, 1));

    used = 0;
    for (auto const* unit : battle->units->ActiveUnits())
        if (unit != led)
            Mark(unit->Position(), *ParseColor("sand"));
    for (auto const* enemy : battle->enemies->Enemies())
        if (!enemy->IsDead())
            Mark(enemy->Position(), *ParseColor("loss"), SizeOf(*enemy), enemy->AimsAt());
    for (size_t i = used; i < dots.size(); ++i)
        dots[i]->SetActive(false);
}

glm::vec2 Radar::PlaceOf(glm::vec3 place) const
{
    constexpr float reach = 150;
    auto const away = (place - middle) / reach;
    return {away.x * std::cos(heading) - away.z * std::sin(heading), away.x * std::sin(heading) + away.z * std::cos(heading)};
}

/// Who is too far away waits at the rim, pale unless he aims at somebody.
void Radar::Mark(glm::vec3 place, Color const& color, float size, bool isDangerous)
{
    constexpr size_t most = 60;
    constexpr float rim = 0.92f, radius = 100;
    if (used == most)
        return;
    if (used == dots.size())
        dots.push_back(Instantiate(dot->Object(), dot->Object().Parent()).Get<Image>());
    auto away = PlaceOf(place);
    float const distance = glm::length(away);
    bool const isFar = distance > rim;
    if (isFar)
        away *= rim / distance;
    auto& mark = *dots[used++];
    mark.SetActive(true);
    mark.rect.SetAnchoredPosition(away * radius);
    mark.rect.SetSize(dot->rect.Size() * size);
    mark.SetColor(color);
    mark.SetAlpha(isFar && !isDangerous ? 0.4f : 1);
}

}
