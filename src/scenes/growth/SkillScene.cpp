#include "scenes/growth/SkillScene.h"

#include "app/window/DialogManager.h"
#include "data/runtime/PlayerChanges.h"
#include "data/tracking/EngagementManager.h"
#include "platform/content/Template.h"
#include "scenes/growth/GainWindow.h"
#include "scenes/growth/SkillRaiseWindow.h"

namespace ziz {

CONTENT_COMPONENT(SkillStepRow)

namespace {

constexpr int pilotHelp = 310, zurHelp = 410;

std::string LevelText(int level) { return fmt::format("<size=55>lv</size>{}", level); }

}

void SkillStepRow::OnWake()
{
    for (auto* button : {Object().Get<Button>(), &*raiseButton})
        button->onClick.Subscribe(*this, [this] { onRaise.Send(shown); });
}

void SkillStepRow::Show(data::rt::SkillStep const& wanted)
{
    shown = wanted;
    bool const isHighest = shown.next.IsEmpty();
    Object().Get<Button>()->SetInteractable(!isHighest);
    skill->Show(shown.now);
    kind->SetText(std::string(RaisedKind(shown.now.slot)));
    step->SetActive(!isHighest);
    highest->SetActive(isHighest);
    levelBefore->SetText(LevelText(shown.now.level));
    levelAfter->SetText(LevelText(shown.next.level));
    materials->Show(shown.price);
}

void SkillView::Open(GrowingUnit const& shown)
{
    unit = shown;
    header->helpId = unit.IsPilot() ? pilotHelp : zurHelp;
    skills->onNewRow = [this](SkillStepRow& row) {
        row.onRaise.Subscribe(*this, [this](data::rt::SkillStep const& step) { Raise(step).EndWith(Token()).Forget(); });
    };
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts) { Show(); });
    Show();
}

void SkillView::Show()
{
    if (!unit.Exists())
        return;
    unit.ShowOn(*subject);
    skills->Show(unit.Skills());
}

Task<> SkillView::Raise(data::rt::SkillStep step)
{
    auto const answer = co_await DialogManager::Open<SkillRaiseWindow>(step, unit);
    if (answer != WindowResult::Ok)
        co_return;
    Gain gain{.title = "スキル強化",
              .picture = unit.Picture(),
              .name = step.now.name,
              .before = fmt::format("Lv {}", step.now.level),
              .after = fmt::format("Lv {}", step.next.level),
              .isBrief = true};
    co_await DialogManager::Open<GainWindow>(std::move(gain));
}

Task<> SkillScene::Prepare(bool)
{
    LoadTemplate<SkillView>("growth/Skills", Object()).Open({Argument().characterId, Argument().zurId});
    co_return;
}

void SkillScene::Enter(bool)
{
    Tracking::EngagementManager::Instance().Track(Argument().characterId != 0 ? "[Display]character_skill_up" : "[Display]zur_skill_up");
}

}
