#pragma once

#include "app/scene/SceneArgument.h"

namespace ziz {

namespace Adventure {

ENUM(ScenarioType, None, Story, Action, Simulation, Event)
/// The whole screen, or a few words over the running game.
ENUM(ADVType, Null, ADV, MiniADV)
ENUM(ADVCallType, Null, Main, Simulation, Action, Event, Tutorial)
/// The first is Start, the last End or Faild. A story that is skipped ends like any other.
ENUM(ResultCode, Start, Pause, Skip, End, PlayBGM, Faild)

/// How the story is set up.
struct InitialData
{
    ADVType advType = ADVType::ADV;
    ADVCallType callType = ADVCallType::Main;
    bool gameStop = false;  ///< the battle's clock stands still meanwhile
};

/// What is played: a story by its id, or by its labels.
struct InputData
{
    int scenarioId = 0;
    std::string scenarioLabel;

    /// For a few words of a pilot's.
    std::string templateCharacterLabel;
    std::vector<std::string> templateParameters;
    float backAlpha = 0.3f;        ///< how dark the screen below is while it stands still for a few words
    float messageSpeed = 1;        ///< of the letters
};

}

/// Plays a story over the screen that opens it.
struct AdventureSceneArgument : SceneArgumentOf<Scenes::Adventure>
{
    /// Where it returns to; none: it is only unloaded at its end.
    std::optional<Scenes> fromScene;
    Adventure::ScenarioType scenarioType = Adventure::ScenarioType::Story;
    std::optional<Adventure::InitialData> advInitialData;
    /// None: what is told is `storyMasterId`.
    std::optional<Adventure::InputData> advInputData;
    std::function<void()> onPrepareCallback;
    std::function<void(Adventure::ResultCode)> finishAdventureCallback;
    int storyMasterId = 0;
};

}
