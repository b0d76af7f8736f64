#include "battle/hud/HudButtons.h"

#include "app/backkey/BackKeyManager.h"
#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "battle/hud/PauseWindow.h"
#include "data/local/UserConfigData.h"
#include "framework/store/LocalDataModel.h"
#include "platform/Clock.h"

namespace ziz::Battle {

CONTENT_COMPONENT(HudButtons)

namespace {

auto Config() { return LocalDataModel::Get<LocalData::UserConfigData>(); }

void Tint(Button const& button, std::string_view color) { button.Object().Find("icon")->Get<Image>()->SetColor(*ParseColor(color)); }
void Light(Button const& button, bool isOn) { Tint(button, isOn ? "lamp" : "sand"); }

}

void HudButtons::OnShow()
{
    SetActive(!battle->setup.isIntroBattle);
    autoMove->onClick.Subscribe(*this, [this] { PressAutoMove(); });
    autoSkill->onClick.Subscribe(*this, [this] { PressAutoSkill(); });
    quick->onClick.Subscribe(*this, [this] { PressQuick(); });
    camera->onClick.Subscribe(*this, [this] { PressCamera(); });
    pause->onClick.Subscribe(*this, [this] { Hear("press"), Pause().EndWith(Token()).Forget(); });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::Screen, [this] {
        Pause().EndWith(Token()).Forget();
        return true;
    });

    isSkillChosen = battle->units->IsAutoSkill;
    ShowAuto();
    Light(*quick, battle->setup.isQuickPlay);
    camera->SetActive(battle->setup.stage.cameraMode == CameraMode::Switchable);
    ShowCamera(battle->camera->IsThirdPerson());
}

void HudButtons::PressAutoMove()
{
    Hear("press");
    auto& units = *battle->units;
    units.IsAutoMove = !units.IsAutoMove;
    units.IsAutoSkill = units.IsAutoMove && isSkillChosen;
    ShowAuto();
}

void HudButtons::PressAutoSkill()
{
    if (!battle->units->IsAutoMove)
        return SoundUtility::KeepSilent();
    Hear("press");
    battle->units->IsAutoSkill = isSkillChosen = !isSkillChosen;
    ShowAuto();
}

/// The next battle begins as this one ends. What the player hasn't changed isn't his choice.
void HudButtons::Finish()
{
    auto const config = Config();
    if (battle->units->IsAutoMove != battle->setup.isAutoMove)
        config->autoMove = battle->units->IsAutoMove;
    if (battle->units->IsAutoSkill != battle->setup.isAutoSkill)
        config->autoSkill = battle->units->IsAutoSkill;
    config->Save();
}

/// Skills come by themselves only to units that move so.
void HudButtons::ShowAuto()
{
    auto const& units = *battle->units;
    Light(*autoMove, units.IsAutoMove);
    Tint(*autoSkill, units.IsAutoSkill ? "lamp" : isSkillChosen ? "dawn" : units.IsAutoMove ? "sand" : "faded");
}

void HudButtons::PressQuick()
{
    Hear("press");
    auto const config = Config();
    config->enableBattleQuickPlay = !config->enableBattleQuickPlay;
    config->Save();
    battle->time.SetQuickPlay(config->enableBattleQuickPlay);
    Light(*quick, config->enableBattleQuickPlay);
}

void HudButtons::PressCamera()
{
    Hear("press");
    auto const config = Config();
    config->enableBattleThirdPersonCamera = !config->enableBattleThirdPersonCamera;
    config->Save();
    ShowCamera(config->enableBattleThirdPersonCamera);
}

void HudButtons::ShowCamera(bool isFromBehind)
{
    if (battle->camera->IsThirdPerson() != isFromBehind)
        battle->camera->SetThirdPerson(isFromBehind);
    Light(*camera, isFromBehind);
}

// The pause

/// Not while anything else holds the battle or slows it down.
bool HudButtons::CanPause() const
{
    if (isPaused || !battle->conditions.IsFighting() || !battle->stories.IsEnd() || GetClock().timeScale < 1)
        return false;
    return std::ranges::none_of(battle->units->ActiveUnits(), [](auto const* unit) { return unit->IsViewCharacterSkillCutIn() || unit->IsSkillRegionSelect(); });
}

Task<> HudButtons::Pause()
{
    if (!CanPause())
        co_return;
    isPaused = true;
    Hear("pause");
    battle->time.SetPause(PauseReason::Menu, true);
    battle->units->Pause();
    auto const answer = co_await DialogManager::Open<PauseWindow>(battle);
    if (answer.data.isRetreat)
        co_await Retreat();
    else
        battle->units->Resume();
    battle->time.SetPause(PauseReason::Menu, false);
    if (camera->Object().IsActiveSelf())
        ShowCamera(Config()->enableBattleThirdPersonCamera);
    isPaused = false;
}

/// The battle stands still until the player has read it.
Task<> HudButtons::Retreat()
{
    constexpr float seconds = 1.7f;
    BackKeyBlock const block;
    battle->host->ShowStateBar(BattleStateBarType::Retreat);
    battle->effects.Sound(6717);
    co_await RealSeconds(seconds);
    battle->conditions.GameRetire();
}

}
