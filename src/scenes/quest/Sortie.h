// From a stage to its map: what it asks and gives, who goes, and the game server that begins it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/StageView.h"
#include "scenes/simulation/MapWindows.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

using MainStage = std::shared_ptr<data::rt::QuestStage>;

/// A stage before it is played. Ok leads to the squads.
class StageWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Stage";

    void Prepare(MainStage stage);

private:
    Ref<Text> subTitleText, victoryConditionsText, loseConditionsText, power, fuel;
    Ref<RowList<MapGoal>> goals;
    Ref<RowList<ItemIcon>> rewards;

    FIELDS(StageWindow, subTitleText, victoryConditionsText, loseConditionsText, power, fuel, goals, rewards)
};

/// One of the squads that go.
class SquadChoice : public Component
{
public:
    /// 0: none.
    void Show(int squad);

    Ref<Button> selectButton;

private:
    Ref<Text> squadName;
    Ref<RowList<UnitCard>> units;

    FIELDS(SquadChoice, selectButton, squadName, units)
};

/// Who goes: one squad, or two where the stage lets them.
class SquadSelectWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Squads";

    void Prepare(MainStage stage);

    std::array<int, 2> result{};  ///< numbers of squads; 0: none

private:
    void ChooseNext(size_t place);
    void Show();

    MainStage stage;
    std::vector<Ref<SquadChoice>> squads;
    Ref<Text> reason, fuel;
    Ref<Button> sortieButton;

    FIELDS(SquadSelectWindow, squads, reason, fuel, sortieButton)
};

/// Why these squads can't go, in words for the player; empty if they can.
std::string WhyNotSortie(data::rt::QuestStage const& stage, std::array<int, 2> squads);

/// Ends where the player turns back, or on the map.
Task<> PlayStage(int stageId);

}
