#include "battle/hud/TutorialGuide.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/HelpSceneArgument.h"
#include "platform/Clock.h"
#include "platform/Frame.h"

namespace ziz::Battle {

CONTENT_COMPONENT(TutorialGuide)

namespace {

constexpr int AttributeHelp = 991, SkillHelp = 992;

}

void TutorialGuide::OnShow()
{
    SetActive(battle->setup.isIntroBattle);
    mask->SetActive(false);
    finger->SetActive(false);
    finger->Object().SetParent(Object().Parent());   // in front of what the mask leaves bright
}

void TutorialGuide::OnUpdate()
{
    if (!battle)
        return;
    touched.reset();
    for (auto const& event : GetFrame().input)
    {
        if (event.pointer == 0 && event.kind == InputKind::PointerDown)
            touched = event.position;
        if (event.pointer == 0 && event.kind == InputKind::PointerUp)
            isFollowed = true;
    }
    auto const lesson = battle->tutorial.state;
    if (lesson != TutorialState::None && std::exchange(taught, lesson) != lesson)
        Teach(lesson);
}

void TutorialGuide::Teach(TutorialState lesson)
{
    using enum TutorialState;
    switch (lesson)
    {
    case Attribute_06: return TeachByHelp(AttributeHelp, FreeBattle2_07).EndWith(Token()).Forget();
    case ZurSkillAndExWeapon_08: return TeachByHelp(SkillHelp, FreeBattle3_09).EndWith(Token()).Forget();
    case ChangePilot_10:
    case PilotSkill_11: return TeachPilot();
    default: break;
    }
}

void TutorialGuide::Hold()
{
    mask->SetActive(true);
    battle->time.SetPause(PauseReason::Tutorial, true);
}

void TutorialGuide::Release()
{
    mask->SetActive(false);
    finger->SetActive(false);
    battle->time.SetPause(PauseReason::Tutorial, false);
}

// Touch the ground to go there

void TutorialGuide::ShowTargetPoint(glm::vec3 place)
{
    ShowGuideTargetPoint(place, place);
    if (battle->tutorial.IsGuideState())
        TeachToMove(place).EndWith(Token()).Forget();
}

Task<> TutorialGuide::TeachToMove(glm::vec3 goal)
{
    Hold();
    auto const pixel = co_await TouchAtFinger();
    Release();
    battle->input.isTutorialInput = true;
    if (auto* unit = battle->units->PosessedUnit())
        unit->NoticeTutorialGuidePoint(battle->input.groundBelow(pixel).value_or(goal));
}

Task<glm::vec2> TutorialGuide::TouchAtFinger()
{
    constexpr float tolerance = 50;
    for (;;)
    {
        co_await NextFrame();
        if (!touched)
            continue;
        auto const away = glm::abs(finger->ToLocal(*touched));
        auto const reach = finger->Size() / 2.0f + tolerance;
        if (away.x <= reach.x && away.y <= reach.y)
            co_return *touched;
    }
}

// Pages of help

Task<> TutorialGuide::TeachByHelp(int helpId, TutorialState next)
{
    Hold();
    while (helpId == AttributeHelp && !touched)
        co_await NextFrame();
    HelpSceneArgument argument;
    argument.helpId = helpId;
    argument.endCallback = [guide = Ref(*this), next] {
        if (!guide)
            return;
        guide->Release();
        guide->battle->tutorial.state = next;
    };
    SceneManager::OpenAbove(std::move(argument));
}

// Another pilot and his skill

void TutorialGuide::TeachPilot()
{
    Hold();
    for (auto const* unit : battle->units->ActiveUnits())
        if (unit->Stats().characterId == BattleTutorialManager::TutorialPilotId)
            battle->hud->MarkSkillButton(unit->UnitNumber(), true);
}

// The finger

void TutorialGuide::ShowGuideTargetPoint(glm::vec3 start, glm::vec3 end)
{
    from = start;
    to = end;
    way = 0;
    isFollowed = false;
    finger->SetActive(true);
}

void TutorialGuide::HideTargetPoint()
{
    isFollowed = false;
    finger->SetActive(false);
}

void TutorialGuide::OnLateUpdate()
{
    if (!finger->Object().IsActiveSelf())
        return;
    constexpr float seconds = 1, rest = 0.4f, press = 0.12f;
    way = std::fmod(way + GetClock().unscaledDelta, seconds + rest);
    float const share = std::min(way / seconds, 1.0f);
    finger->SetAnchoredPosition(glm::mix(PointOf(from), PointOf(to), share));
    finger->zoom = 1 + press * std::cos(way / (seconds + rest) * 2 * std::numbers::pi_v<float>);
}

}
