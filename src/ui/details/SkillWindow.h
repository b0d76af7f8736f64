// A skill at each of its stages and levels, with a film of it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/SkillPage.h"
#include "platform/ui/Image.h"
#include "platform/ui/Toggle.h"
#include "ui/details/PreviewFilm.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// One of the limit-break stages that make the skill better.
class SkillStageButton : public Component
{
public:
    /// `own`: the stage that its owner has reached; 0 for none.
    void Show(int stage, int own);
    void SetChosen(bool isChosen) { toggle->SetIsOnWithoutNotify(isChosen); }

    Event<int> onChosen;

private:
    void OnWake() override;

    int stage = 0;
    Ref<Toggle> toggle;
    Ref<Image> reached;
    Ref<Text> number;
    Ref<SceneObject> present;

    FIELDS(SkillStageButton, toggle, reached, number, present)
};

/// `DialogManager::Open<SkillWindow>(PageOf(pilot, SkillSlot::PilotSkill), stage)`
class SkillWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Skill";

    /// `ownStage`: the stage that the skill's owner has reached, which is marked; 0 for none.
    void Prepare(data::rt::SkillPage skill, int ownStage = 0);

private:
    void Show(int stage, int level);
    void ShowStages(int ownStage);
    void ListenTo(Button& button, int way);

    data::rt::SkillPage shown;
    Ref<Text> textName, textCategory, textLevel, skillDescription;
    Ref<Image> imageIcon;
    Ref<Button> buttonPlus, buttonMinus;
    Ref<SceneObject> panelStep;
    Ref<RowList<SkillStageButton>> stages;
    Ref<PreviewFilm> preview;

    FIELDS(SkillWindow, textName, textCategory, textLevel, skillDescription, imageIcon, buttonPlus, buttonMinus, panelStep, stages, preview)
};

}
