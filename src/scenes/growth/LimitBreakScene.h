// Raises the limit of a pilot or a ZUR: each stage with what it brings, what it costs, and what the player has of that.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/CharacterLimitBreakSceneArgument.h"
#include "app/scene/argument/ZurLimitBreakSceneArgument.h"
#include "scenes/growth/GrowthRows.h"
#include "scenes/growth/GrowingUnit.h"
#include "scenes/unit/SkillRow.h"
#include "ui/details/PreviewFilm.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

/// One of the stages, in a row that leads to the highest.
class LimitStage : public Component
{
public:
    void Show(int shown, int own, int highest);
    void SetChosen(bool isChosen);

    Event<int> onChosen;

private:
    void OnWake() override;

    int stage = 0;
    bool isReached = false;
    Ref<Button> button;
    Ref<Image> way, hex, star;
    Ref<Text> number;
    Ref<SceneObject> glow, present;

    FIELDS(LimitStage, button, way, hex, star, number, glow, present)
};

class LimitBreakView : public Component
{
public:
    void Open(GrowingUnit const& shown);

private:
    /// After a limit break the next stage, as long as there is one; else the one that the player has chosen.
    void Show();
    void ShowStage(int stage);
    void ShowPrice(data::rt::LimitBreak const& step);
    Task<> Break();
    Task<> GatherFragments();
    /// `before` tells what the step was to bring.
    Task<> Celebrate(data::rt::LimitBreak before);

    GrowingUnit unit;
    int chosen = 0, reached = 0;     ///< stages
    Ref<ScreenHeader> header;
    Ref<UnitFigure> subject;
    Ref<RowList<LimitStage>> stages;
    Ref<RowList<ChangeRow>> values;
    Ref<RowList<SkillRow>> skills;
    Ref<PreviewFilm> preview;        ///< of what a ZUR's skill will do
    Ref<MaterialRow> fragments;
    Ref<RowList<MaterialRow>> materials;
    Ref<Text> valueNote, skillNote, generalNote;
    Ref<SceneObject> whatItTakes, cost, highest;
    Ref<Button> breakButton, gatherButton;

    FIELDS(LimitBreakView, header, subject, stages, values, skills, preview, fragments, materials, valueNote, skillNote, generalNote, whatItTakes, cost,
           highest, breakButton, gatherButton)
};

class CharacterLimitBreakScene : public SceneBase<CharacterLimitBreakSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

class ZurLimitBreakScene : public SceneBase<ZurLimitBreakSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
