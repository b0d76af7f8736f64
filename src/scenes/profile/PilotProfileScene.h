// A pilot of the encyclopedia: what he can become, his life, what he says, and where he is to be found.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/CharacterDetailSceneArgument.h"
#include "scenes/collection/WhereToGet.h"
#include "scenes/profile/PilotRecords.h"
#include "scenes/unit/UnitPage.h"
#include "ui/MultiTouch.h"
#include "ui/Tabs.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/RadarArea.h"

namespace ziz {

class PilotProfile : public Component
{
public:
    /// With what he can become, where that may be seen.
    void Show(Master::CharacterRecord const& pilot, bool showsBest);

    Ref<ScreenHeader> header;

private:
    void OnWake() override;
    void ShowAbilities(Master::CharacterRecord const& pilot);

    std::string illustration;        ///< the path of the whole picture
    std::optional<MultiTouch> touch;
    Ref<Speaker> speaker;
    Ref<Image> rarity;
    Ref<AttributeMark> attribute;
    Ref<Text> number, fuel, pilotName, birthday;
    Ref<Button> enlargeButton, chartStartButton;
    Ref<TabToggleController> pages;
    Ref<Toggle> voiceTab;

    Ref<SceneObject> abilities, best;
    Ref<RadarArea> area;
    Ref<RowList<UnitValue>> values;
    Ref<RowList<SkillRow>> skills;
    Ref<PilotLife> life;
    Ref<PilotVoices> voiceList;
    Ref<PilotMonologues> monologueList;
    Ref<WhereToGet> ways;
    Ref<Text> actor;                 ///< whose voice it is, where it can be heard

    FIELDS(PilotProfile, header, speaker, rarity, attribute, number, fuel, pilotName, birthday, enlargeButton, chartStartButton, pages, voiceTab, abilities,
           best, area, values, skills, life, voiceList, monologueList, ways, actor)
};

class PilotProfileScene : public SceneBase<CharacterDetailSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;
};

}
