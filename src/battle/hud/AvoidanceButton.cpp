#include "battle/hud/AvoidanceButton.h"

#include "app/sound/SoundUtility.h"
#include "platform/Clock.h"

namespace ziz::Battle {

CONTENT_COMPONENT(AvoidanceButton)

void AvoidanceButton::OnShow()
{
    avoidanceButton->SetActive(false);
    avoidanceArea->SetActive(false);
    avoidanceButton->onClick.Subscribe(*this, [this] { Toggle(); });
}

/// Those that run out soon blink.
void AvoidanceButton::Update()
{
    constexpr double blink = 0.4;
    bool const isLit = std::fmod(GetClock().time, blink) < blink / 2;
    auto const jumps = battle->units->AvoidanceJumps();
    avoidanceButton->SetActive(!jumps.empty() && !battle->setup.isIntroBattle);
    for (size_t i = 0; i < icons.size(); ++i)
    {
        icons[i]->SetActive(i < jumps.size());
        icons[i]->SetColor(*ParseColor(i < jumps.size() && jumps[i] && isLit ? "loss" : "barrier"));
    }
}

void AvoidanceButton::Finish()
{
    if (isChoosing)
        Close();
}

bool AvoidanceButton::CanChoose() const
{
    auto const& units = *battle->units;
    auto const* leader = units.PosessedUnit();
    bool const isHeld = battle->time.IsPause() && !isChoosing;
    return battle->conditions.IsFighting() && !isHeld && leader && !leader->IsDead() &&
           !units.IsAnyoneSelectRegion() && !units.IsActivatedSkill() && !units.IsAvoidanceMoving() && !battle->hud->IsActiveCutin();
}

void AvoidanceButton::Toggle()
{
    if (!CanChoose())
        return SoundUtility::KeepSilent();
    Hear("press");
    if (isChoosing)
        Close();
    else
        Open();
}

void AvoidanceButton::Open()
{
    isChoosing = true;
    avoidanceArea->SetActive(true);
    caption->SetText("やめる");
    battle->units->Pause();
    battle->time.SetPause(PauseReason::Avoidance, true);
    battle->units->UseAvoidance([this, alive = Ref(*this)](bool isChosen, glm::vec3 place, int abnormalId) {
        if (!alive)
            return;
        battle->units->UpdateUsedAvoidanceSkill(abnormalId);
        if (!isChosen)
            return;
        Close();
        battle->units->MoveAvoidancePosition(place);
    });
}

void AvoidanceButton::Close()
{
    isChoosing = false;
    avoidanceArea->SetActive(false);
    caption->SetText("緊急回避");
    battle->units->Resume();
    battle->time.SetPause(PauseReason::Avoidance, false);
    battle->units->CancelAvoidance();
}

}
