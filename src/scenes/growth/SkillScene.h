// The skills of a pilot or a ZUR, and what the next level of each brings and costs.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/SkillReinforcementSceneArgument.h"
#include "scenes/growth/GrowthRows.h"
#include "scenes/growth/GrowingUnit.h"
#include "scenes/unit/SkillRow.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// A touch raises the skill, if it isn't at its highest level.
class SkillStepRow : public Component
{
public:
    void Show(data::rt::SkillStep const& step);

    Event<data::rt::SkillStep> onRaise;

private:
    void OnWake() override;

    data::rt::SkillStep shown;
    Ref<SkillRow> skill;             ///< a touch tells more of it
    Ref<Text> kind, levelBefore, levelAfter;
    Ref<SceneObject> step, highest;
    Ref<RowList<MaterialRow>> materials;
    Ref<Button> raiseButton;

    FIELDS(SkillStepRow, skill, kind, levelBefore, levelAfter, step, highest, materials, raiseButton)
};

class SkillView : public Component
{
public:
    void Open(GrowingUnit const& shown);

private:
    void Show();
    Task<> Raise(data::rt::SkillStep step);

    GrowingUnit unit;
    Ref<ScreenHeader> header;
    Ref<UnitFigure> subject;
    Ref<RowList<SkillStepRow>> skills;

    FIELDS(SkillView, header, subject, skills)
};

class SkillScene : public SceneBase<SkillReinforcementSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;
};

}
