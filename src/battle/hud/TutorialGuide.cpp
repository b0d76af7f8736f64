#include "battle/hud/TutorialGuide.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/HelpSceneArgument.h"
#include "battle/hud/PilotPictures.h"
#include "platform/Clock.h"
#include "platform/Frame.h"
#include "platform/ui/Canvas.h"

namespace ziz::Battle {

CONTENT_COMPONENT(TutorialGuide)

namespace {

constexpr int AttributeHelp = 991, SkillHelp = 992;

enum class Layer { Usual, Mask, Marked, Front };

void SetLayer(SceneObject& widget, Layer layer)
{
    auto& canvas = widget.GetOrAdd<Canvas>();
    canvas.overrideSorting = layer != Layer::Usual;
    canvas.sortingOrder = int(layer);
}

}

void LiftAboveMask(SceneObject& widget, bool isLifted) { SetLayer(widget, isLifted ? Layer::Marked : Layer::Usual); }

void TutorialGuide::OnShow()
{
    SetActive(battle->setup.isIntroBattle);
    SetLayer(*mask, Layer::Mask);
    SetLayer(*front, Layer::Front);
    Release();
}

void TutorialGuide::OnUpdate()
{
    if (!battle)
        return;
    touched.reset();
    for (auto const& event : GetFrame().input)
        if (event.pointer == 0 && event.kind == InputKind::PointerDown)
            touched = event.position;
    auto const lesson = battle->tutorial.state;
    if (touched && lesson == TutorialState::SelectSkillRange_12)
        finger->SetActive(false);
    if (lesson != TutorialState::None && std::exchange(taught, lesson) != lesson)
        Teach(lesson);
}

void TutorialGuide::Teach(TutorialState lesson)
{
    using enum TutorialState;
    switch (lesson)
    {
    case Attribute_06:
        return TeachAttributes().EndWith(Token()).Forget();
    case ZurSkillAndExWeapon_08:
        return TeachByHelp(SkillHelp, FreeBattle3_09);
    case ChangePilot_10:
        for (auto const* unit : battle->units->ActiveUnits())
            if (unit->Stats().characterId == BattleTutorialManager::TutorialPilotId && !unit->IsPosession())
                TeachPilot(*unit, ButtonMark::Swipe, "{0}の札を左へはらってください。\n操作が{0}に代わります。");
        break;
    case PilotSkill_11:
        if (auto const* unit = battle->units->PosessedUnit())
            TeachPilot(*unit, ButtonMark::Tap, "{0}の札をタッチしてください。\n操縦士スキルをねらって撃てます。");
        break;
    default:
        break;
    }
}

void TutorialGuide::Hold()
{
    mask->SetActive(true);
    battle->time.SetPause(PauseReason::Tutorial, true);
}

void TutorialGuide::Release()
{
    for (auto const& shown : {mask, call, speaker})
        shown->SetActive(false);
    finger->SetActive(false);
    battle->time.SetPause(PauseReason::Tutorial, false);
}

void TutorialGuide::Say(std::string text)
{
    speaker->SetActive(true);
    speech->SetText(std::move(text));
}

// Touch the ground to go there

void TutorialGuide::ShowTargetPoint(glm::vec3 place)
{
    ShowGuideTargetPoint(place, place);
    TeachToMove(place).EndWith(Token()).Forget();
}

Task<> TutorialGuide::TeachToMove(glm::vec3 goal)
{
    Hold();
    call->SetActive(true);
    auto const pixel = co_await TouchAtFinger();
    Release();
    battle->input.isTutorialInput = true;
    if (auto* unit = battle->units->PosessedUnit())
        unit->NoticeTutorialGuidePoint(battle->input.groundBelow(pixel).value_or(goal));
}

Task<glm::vec2> TutorialGuide::TouchAtFinger()
{
    constexpr float tolerance = 25;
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

Task<> TutorialGuide::TeachAttributes()
{
    Hold();
    battle->hud->MarkAttributes(true);
    Say("光っているのが属性の印です。\n画面をタッチすると、くわしく話します。");
    do
        co_await NextFrame();
    while (!touched);
    battle->hud->MarkAttributes(false);
    TeachByHelp(AttributeHelp, TutorialState::FreeBattle2_07);
}

/// The battle stands still until the player has read it.
void TutorialGuide::TeachByHelp(int helpId, TutorialState next)
{
    Release();
    battle->time.SetPause(PauseReason::Tutorial, true);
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

void TutorialGuide::TeachPilot(PlayerUnit const& unit, ButtonMark mark, std::string_view what)
{
    Hold();
    battle->hud->MarkSkillButton(unit.UnitNumber(), mark);
    Say(fmt::format(fmt::runtime(what), PilotName(unit.Stats())));
}

// The finger

void TutorialGuide::ShowGuideTargetPoint(glm::vec3 start, glm::vec3 end)
{
    from = start;
    to = end;
    way = 0;
    finger->SetActive(true);
}

void TutorialGuide::OnLateUpdate()
{
    if (!finger->Object().IsActiveSelf())
        return;
    constexpr float seconds = 1, rest = 0.4f, press = 0.12f;
    way = std::fmod(way + GetClock().unscaledDelta, seconds + rest);
    float const share = std::min(way / seconds, 1.0f);
    auto const room = (mask->transform.rect->Size() - finger->Size()) / 2.0f;  // a narrow screen may not show the place
    finger->SetAnchoredPosition(glm::clamp(glm::mix(PointOf(from), PointOf(to), share), -room, room));
    finger->zoom = 1 + press * std::cos(way / (seconds + rest) * 2 * std::numbers::pi_v<float>);
}

}
