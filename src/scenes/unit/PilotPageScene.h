// The status page of a pilot: who he is, what he can do and what he has learnt.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "scenes/unit/SkillRow.h"
#include "ui/kit/RadarArea.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/Stars.h"

namespace ziz {

/// One of his values.
class PilotValue : public Component
{
public:
    void Show(std::string name, int value);

private:
    Ref<Text> label, number;

    FIELDS(PilotValue, label, number)
};

class PilotPageView : public Component
{
public:
    void Show(data::rt::Character const& pilot);

    Ref<ScreenHeader> header;
    Ref<Button> previousButton, nextButton, limitButton;

private:
    void ShowLevel(data::rt::Character const& pilot);
    void ShowValues(data::rt::Character const& pilot);

    Ref<Image> person, rarity, attribute, experience;
    Ref<Text> pilotName, note, level, highestLevel, missing;
    Ref<Stars> stars;
    Ref<RadarArea> area;
    Ref<RowList<PilotValue>> values;
    Ref<RowList<SkillRow>> skills;

    FIELDS(PilotPageView, header, previousButton, nextButton, limitButton, person, rarity, attribute, experience, pilotName, note, level,
           highestLevel, missing, stars, area, values, skills)
};

class PilotPageScene : public SceneBase<CharacterParameterSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    void Show();
    void Step(int by);
    Task<> BreakLimit();
    void Close();

    Ref<PilotPageView> view;
};

}
