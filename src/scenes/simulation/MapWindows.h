// The windows over a quest's map.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/quest/LastStage.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// A goal of the quest, with its star.
class MapGoal : public Component
{
public:
    void Show(Master::QuestAchivementRecord const* goal, bool isReached);

private:
    Ref<SceneObject> lit;
    Ref<Text> title;

    FIELDS(MapGoal, lit, title)
};

/// One kind of enemy, and how many of the group are like it. Machines have another frame than aliens. A touch tells more of it.
class AppearingEnemy : public Component
{
public:
    void Show(data::rt::SimulationEnemyInfo const& enemy, int number, float share);

private:
    void OnWake() override;

    int enemyId = 0;
    Ref<Image> frame, enemyImage, attribute, fill;
    Ref<Text> enemyNumber, enemyName, rate;

    FIELDS(AppearingEnemy, frame, enemyImage, attribute, fill, enemyNumber, enemyName, rate)
};

/// Who a group of enemies is. A squad that meets it fights (Ok) or retreats (Retreat).
class EnemySquadWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "simulation/EnemySquad";
    static constexpr auto Fight = WindowResult::Ok, Retreat = WindowResult::Ignore;

    using Squad = std::shared_ptr<data::rt::SortiePlayerGroup>;
    /// Without a squad it is only looked at.
    void Prepare(std::shared_ptr<data::rt::SimulationEnemyGroupInfo> enemies, Squad squad);

    bool PushTargetButtonByBackKey() override;

private:
    Ref<Button> outside;
    Ref<Text> m_EnemyAverageLevelText, squadName, m_CostText;
    Ref<RowList<AppearingEnemy>> m_EnemyRoot;
    Ref<RowList<ItemIcon>> m_DropItemRoot;
    Ref<SceneObject> contact, look;
    std::vector<Ref<Image>> faces, gauges;

    FIELDS(EnemySquadWindow, outside, m_EnemyAverageLevelText, squadName, m_CostText, m_EnemyRoot, m_DropItemRoot, contact, look, faces, gauges)
};

/// What wins and what loses the quest. Ignore is the wish to give it up.
class MissionInfoWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "simulation/MissionInfo";

    void Prepare(data::rt::LastStage stage);

private:
    Ref<Text> m_StageName, m_SubTitleName, m_VictoryConditions, m_DefeatConditions;
    Ref<RowList<MapGoal>> m_ClearEvaluations;

    FIELDS(MissionInfoWindow, m_StageName, m_SubTitleName, m_VictoryConditions, m_DefeatConditions, m_ClearEvaluations)
};

}
