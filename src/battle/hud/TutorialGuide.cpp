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
        Teach(lesson).EndWith(Token()).Forget();
}

Task<> TutorialGuide::Teach(TutorialState lesson)
{
    using enum TutorialState;
    switch (lesson)
    {
    case Guide1_03:
    case Guide2_04: co_await TeachWalk(lesson); break;
    case Attribute_06: co_await TeachByHelp(AttributeHelp, FreeBattle2_07); break;
    case ZurSkillAndExWeapon_08: co_await TeachByHelp(SkillHelp, FreeBattle3_09); break;
    case ChangePilot_10:
    case PilotSkill_11: TeachPilot(); break;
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

Task<> TutorialGuide::TeachWalk(TutorialState lesson)
{
    bool const isFirst = lesson == TutorialState::Guide1_03;
    auto* unit = battle->units->PosessedUnit();
    if (!unit)
        co_return;
    auto const way = isFirst ? battle->tuning.guidPos1 : battle->tuning.guidPos2;
    auto const goal = unit->Position() + glm::vec3(way.x, 0, way.z);
    Hold();
    ShowTargetPoint(goal);
    auto const pixel = co_await TouchAtFinger();
    Release();
    battle->input.isTutorialInput = true;
    unit->NoticeTutorialGuidePoint(battle->input.groundBelow(pixel).value_or(goal));
    co_await WalkTo(*unit, goal);

    battle->tutorial.PlayAdv([battle = battle, isFirst] {
        battle->input.isTutorialInput = false;
        battle->tutorial.state = isFirst ? TutorialState::Guide2_04 : TutorialState::FreeBattle1_05;
    });
    battle->tutorial.state = TutorialState::None;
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

/// It is there, or has stopped somewhere else for a while.
Task<> TutorialGuide::WalkTo(PlayerUnit& unit, glm::vec3 goal)
{
    float const range = battle->tuning.adjustGoalRange;
    float stood = 0;
    while (stood < battle->tuning.guideElapsedTime)
    {
        co_await NextFrame();
        auto const left = glm::abs(unit.Position() - goal);
        if (left.x <= range && left.z <= range)
            co_return;
        stood = unit.IsMoving() ? 0 : stood + battle->time.Delta();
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
