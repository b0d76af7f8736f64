// From a stage to its map: what it asks and gives, who goes, and the game server that begins it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/OrganizeCondition.h"
#include "data/quest/StageView.h"
#include "master/event/Hive.h"
#include "scenes/simulation/MapWindows.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

/// What the player is told of a stage of any kind of quest before he goes there.
struct SortieStage
{
    template <class Kind>
    explicit SortieStage(data::rt::StageView<Kind> const& stage)
        : title(stage.subtitle()), victory(stage.victoryConditions()), defeat(stage.loseConditions()), power(stage.master.warPotential),
          fuel(stage.master.stamina), rewards(stage.StageRewards())
    {
        for (auto const* condition : stage.organizeCondition())
            conditions.push_back(condition);
        if constexpr (requires { stage.master.Achievements(); })
            for (size_t i = 0; i < stage.evaluations().size(); ++i)
                goals.emplace_back(stage.master.Achievements()[i], stage.evaluations()[i]);
        if constexpr (requires { stage.master.sortieGroupLimit; })
            takesTwoSquads = stage.master.sortieGroupLimit != 1;
    }

    /// A floor of a tower.
    explicit SortieStage(Master::HiveStageRecord const& floor);

    std::string title, victory, defeat;
    int power, fuel;
    std::vector<data::rt::ItemContainer> rewards;
    std::vector<std::pair<Master::QuestAchivementRecord const*, bool>> goals;  ///< and whether they were reached
    data::rt::OrganizeConditions conditions;
    bool takesTwoSquads = false;  ///< a single battle has room for one
    bool isTower = false;
};

/// A stage before it is played. Ok leads to the squads.
class StageWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Stage";

    void Prepare(SortieStage const& stage);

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

    void Prepare(SortieStage const& chosen);

    std::array<int, 2> result{};  ///< numbers of squads; 0: none

private:
    void ChooseNext(size_t place);
    void Show();

    std::optional<SortieStage> stage;
    std::vector<Ref<SquadChoice>> squads;
    Ref<Text> reason, fuel;
    Ref<Button> sortieButton;

    FIELDS(SquadSelectWindow, squads, reason, fuel, sortieButton)
};

/// Why these squads can't go, in words for the player; empty if they can.
std::string WhyNotSortie(SortieStage const& stage, std::array<int, 2> squads);

/// Ends where the player turns back, or on the map.
Task<> PlayStage(int stageId);
/// The same for quests of a single battle.
Task<> PlayMaterialStage(int stageId);
Task<> PlayTicketStage(int stageId);
Task<> PlayTowerFloor(int stageId);

}
