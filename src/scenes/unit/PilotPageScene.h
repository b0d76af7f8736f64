// The status page of a pilot: who he is, what he can do and what he has learnt.
#pragma once

#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "scenes/unit/UnitPage.h"
#include "ui/kit/Label.h"
#include "ui/kit/RadarArea.h"

namespace ziz {

class PilotPageView : public Component
{
public:
    void Show(data::rt::Character const& pilot);

    Ref<ScreenHeader> header;
    Ref<Button> previousButton, nextButton;
    Ref<Button> levelButton, skillButton, limitButton;
    Ref<SceneObject> growth;         ///< these three, for the player's own
    Ref<Label> limitBadge;

private:
    void ShowLevel(data::rt::Character const& pilot);

    Ref<Image> person, rarity, attribute, experience;
    Ref<Text> pilotName, note, level, highestLevel, missing;
    Ref<Stars> stars;
    Ref<RadarArea> area;
    Ref<RowList<UnitValue>> values;
    Ref<RowList<SkillRow>> skills;

    FIELDS(PilotPageView, header, previousButton, nextButton, levelButton, skillButton, limitButton, growth, limitBadge, person, rarity, attribute,
           experience, pilotName, note, level, highestLevel, missing, stars, area, values, skills)
};

class PilotPageScene : public UnitPageScene<CharacterParameterSceneArgument, PilotPageView>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    void Show() override;
    void Step(int by) override;
    Task<> RaiseLevel();
    void OpenLimitBreak();
};

}
