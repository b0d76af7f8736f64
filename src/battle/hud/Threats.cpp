#include "battle/hud/Threats.h"

#include "platform/Clock.h"
#include "platform/world/Camera.h"

namespace ziz::Battle {

CONTENT_COMPONENT(Threats)

bool Threats::Is(Enemy const& enemy, PlayerUnit const& led)
{
    constexpr float close = 30;
    return !enemy.IsDead() && (enemy.AimsAt() || glm::distance(enemy.Position(), led.Position()) < close);
}

void Threats::OnLateUpdate()
{
    auto const* led = battle ? battle->units->PosessedUnit() : nullptr;
    used = 0;
    if (led && !battle->conditions.IsGameEnd())
        for (auto const* enemy : battle->enemies->Enemies())
            if (Is(*enemy, *led))
                Point(led->Position(), enemy->Position());
    for (size_t i = used; i < arrows.size(); ++i)
        arrows[i]->SetActive(false);
}

/// This view is as large as what neither the header nor the panels cover. Who is seen there needs no arrow, and one is enough for a group.
void Threats::Point(glm::vec3 from, glm::vec3 to)
{
    constexpr float apart = 130, beat = 0.6f;
    auto const* camera = battle->camera->View();
    auto const half = Object().transform.rect->Size() / 2.0f;
    auto const seen = glm::abs(PointOf(to));
    if (!camera || (camera->ToPixel(to).z > 0 && seen.x < half.x && seen.y < half.y))
        return;

    auto const& eye = camera->Object().transform;
    auto const ahead = glm::normalize(glm::vec2(eye.Forward().x, eye.Forward().z)), away = glm::vec2(to.x - from.x, to.z - from.z);
    auto const way = glm::normalize(glm::vec2(away.x * ahead.y - away.y * ahead.x, glm::dot(away, ahead)) + 1e-4f);
    auto const point = way * std::min(half.x / std::max(std::abs(way.x), 1e-4f), half.y / std::max(std::abs(way.y), 1e-4f));
    for (size_t i = 0; i < used; ++i)
        if (glm::distance(arrows[i]->rect.AnchoredPosition(), point) < apart)
            return;

    if (used == arrows.size())
        arrows.push_back(Instantiate(arrow->Object(), &Object()).Get<Image>());
    auto& shown = *arrows[used++];
    shown.SetActive(true);
    shown.rect.SetAnchoredPosition(point);
    shown.rect.zoom = 1 + 0.2f * std::abs(std::sin(float(GetClock().time) * glm::pi<float>() / beat));
    shown.Object().transform.localRotation = glm::angleAxis(std::atan2(-way.x, way.y), glm::vec3(0, 0, 1));
}

}
