#include "ui/details/SkillWindow.h"

#include "framework/assets/ExternalResources.h"
#include "platform/Wait.h"
#include "platform/content/ContentFile.h"

#include <numbers>

namespace ziz {

CONTENT_COMPONENT(SkillStageButton)
CONTENT_COMPONENT(SkillWindow)

using data::rt::SkillSlot;

namespace {

/// The longer a button is held, the more levels at once.
int LevelsAfter(float seconds)
{
    constexpr float untilMost = 2, most = 10;
    return int(std::ceil((1 - std::cos(seconds / untilMost * std::numbers::pi_v<float> / 2)) * most));
}

}

std::string_view CategoryOf(SkillSlot slot)
{
    switch (slot)
    {
    case SkillSlot::PilotSkill:
    case SkillSlot::ZurSkill: return "アクティブ";
    case SkillSlot::SupportPassive: return "EXパッシブ";
    case SkillSlot::ZurPassive2: return "パッシブ2";
    default: return "パッシブ";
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
    reached->SetSprite(Sprite::Load(ContentPath(stage <= own ? "icons/star.png" : "icons/star_empty.png")));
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
    button.onClick.Subscribe(*this, [this, way] { Show(shown.rank, shown.level + way); });
    button.onLongPress.Subscribe(*this, [this, &button, way] { ChangeWhileHeld(button, way).EndWith(Token()).Forget(); });
}

Task<> SkillWindow::ChangeWhileHeld(Ref<Button> button, int way)
{
    constexpr float pause = 0.5f;
    for (float held = pause; button && button->IsPressed(); held += pause)
    {
        SoundUtility::PlaySE(SEType::Touch);
        Show(shown.rank, shown.level + way * LevelsAfter(held));
        co_await RealSeconds(pause);
    }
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
