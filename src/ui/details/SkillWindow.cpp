#include "ui/details/SkillWindow.h"

#include "framework/assets/ExternalResources.h"
#include "platform/content/ContentFile.h"
#include "ui/HeldSteps.h"

namespace ziz {

CONTENT_COMPONENT(SkillStageButton)
CONTENT_COMPONENT(SkillWindow)

using data::rt::SkillSlot;

namespace {

std::string_view CategoryOf(SkillSlot slot)
{
    switch (slot)
    {
    case SkillSlot::PilotSkill:
    case SkillSlot::ZurSkill: return "active";
    case SkillSlot::SupportPassive: return "EX-Passive";
    case SkillSlot::ZurPassive2: return "passive2";
    default: return "passive";
    }
}

}

void SkillStageButton::OnWake()
{
    toggle->onValueChanged.Subscribe(*this, [this](bool) { onChosen.Send(stage); });
}

void SkillStageButton::Show(int shown, int own)
{
    stage = shown;
    number->SetText(std::to_string(stage));
    bool const isAhead = own > 0 && stage > own;
    reached->SetSprite(Sprite::Load(ContentPath(isAhead ? "icons/star_empty.png" : "icons/star.png")));
    present->SetActive(stage == own);
}

void SkillWindow::Prepare(data::rt::SkillPage skill, int ownStage)
{
    shown = std::move(skill);
    textCategory->SetText(std::string(CategoryOf(shown.slot)));
    ListenTo(*buttonPlus, 1);
    ListenTo(*buttonMinus, -1);
    ShowStages(ownStage);
    Show(shown.rank, shown.level);
}

void SkillWindow::ShowStages(int ownStage)
{
    int const highest = HighestRank(shown.slot, shown.skillId);
    panelStep->SetActive(highest > 0);
    stages->onNewRow = [this](SkillStageButton& row) {
        row.onChosen.Subscribe(*this, [this](int stage) { Show(stage, shown.level); });
    };
    stages->Show(std::views::iota(1, highest + 1), [ownStage](SkillStageButton& row, int stage) { row.Show(stage, ownStage); });
}

void SkillWindow::ListenTo(Button& button, int way)
{
    ConnectSteps(*this, button, {}, [this, way](int levels) {
        SoundUtility::PlaySE(SEType::Touch);
        Show(shown.rank, shown.level + way * levels);
    });
}

void SkillWindow::Show(int stage, int level)
{
    shown = PageOf(shown.slot, shown.skillId, stage, level);
    textName->SetText(shown.name);
    textLevel->SetText(std::to_string(shown.level));
    skillDescription->SetText(shown.description);
    ExternalResources::Show(imageIcon, shown.icon).Forget();
    preview->Show(shown.movie);
    for (int i = 0; auto const& row : stages->Rows())
        row->SetChosen(++i == shown.rank);
}

}
