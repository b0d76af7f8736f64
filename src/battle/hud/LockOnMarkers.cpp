#include "battle/hud/LockOnMarkers.h"

#include "battle/Regions.h"
#include "platform/content/Tween.h"

namespace ziz::Battle {

CONTENT_COMPONENT(LockOnMarker)
CONTENT_COMPONENT(LockOnMarkers)

namespace {

/// A little above its feet: of large ones the middle.
glm::vec3 MiddleOf(IDamageApplicable const& target) { return target.Position() + glm::vec3(0, target.Radius(), 0); }

}

void LockOnMarker::Show(glm::vec2 point, Color const& color, int shots)
{
    SetActive(true);
    auto& rect = *Object().transform.rect;
    rect.SetAnchoredPosition(point);
    rect.zoom = 1;
    frame->SetColor(color);
    badge->SetActive(shots > 0);
    if (shots > 0)
        count->SetText(fmt::to_string(shots));
}

void LockOnMarker::ShowHit(glm::vec2 point, float share)
{
    Show(point, *ParseColor("lamp"), 0);
    Object().transform.rect->zoom = 1 + 0.6f * share;
    frame->SetAlpha(1 - share);
}

void LockOnMarkers::OnLateUpdate()
{
    if (!battle)
        return;
    ShowSingle();
    used = 0;
    Show(battle->lockOns.area.All(), *ParseColor("loss"));
    Show(battle->lockOns.multi.All(), *ParseColor("barrier"));
    for (size_t i = used; i < markers.size(); ++i)
        markers[i]->SetActive(false);
}

void LockOnMarkers::ShowSingle()
{
    constexpr float least = 150, most = 330, perRadius = 26;
    auto const* led = battle->conditions.IsFighting() ? battle->units->PosessedUnit() : nullptr;
    auto const* target = led ? led->MainTarget() : nullptr;
    single->SetActive(target);
    if (!target)
        return wasInRange.reset();
    ShowRange(DistanceTo(led->Position(), *target) <= led->Reach());
    single->rect.SetAnchoredPosition(PointOf(MiddleOf(*target)));
    single->rect.SetSize(glm::vec2(std::clamp(target->Radius() * perRadius, least, most)));
}

void LockOnMarkers::ShowRange(bool isInRange)
{
    constexpr float seconds = 0.18f, firstZoom = 1.5f;
    if (wasInRange == isInRange)
        return;
    wasInRange = isInRange;
    single->SetColor(*ParseColor(isInRange ? "loss" : "mist"));
    Hear(isInRange ? "lock_on" : "lock_far");
    auto& rect = single->rect;
    TweenValue(rect, firstZoom, 1, seconds, [&rect](float zoom) { rect.zoom = zoom; }, {.ease = Ease::OutCubic});
}

void LockOnMarkers::Show(std::span<LockOn const> locks, Color const& color)
{
    for (auto const& lock : locks)
    {
        if (lock.phase == LockPhase::Empty || !lock.isShown)
            continue;
        auto const point = PointOf(lock.target ? MiddleOf(*lock.target.Get()) : lock.position);
        if (lock.phase == LockPhase::HitShown)
            Next().ShowHit(point, std::min(lock.shownFor / battle->tuning.lockOn.hitDuration, 1.0f));
        else
            Next().Show(point, color, lock.shots);
    }
}

LockOnMarker& LockOnMarkers::Next()
{
    if (used == markers.size())
        markers.push_back(Instantiate(marker->Object(), &Object()).Get<LockOnMarker>());
    return *markers[used++];
}

}
