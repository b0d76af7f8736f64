#pragma once

#include "app/scene/SceneArgument.h"
#include "data/runtime/Views.h"
#include "master/Enums.h"

namespace ziz {

namespace TimeAttack {
struct OrganizeInfo;
struct ReportParam;
}

ENUM(SortieMode, Off, Normal, Simulation, MockCombat)
ENUM(OrganizeItem, Character, Support, ZUR, Weapon, MaxNum)

/// The player's squads.
struct OrganizeSceneArgument : SceneArgumentOf<Scenes::Organize>
{
    std::optional<Scenes> fromScene;
    SortieMode sortieMode = SortieMode::Off;
    int stageId = -1;        ///< where to sortie; of a ticket quest the quest's id
    int otherSquadNum = -1;  ///< already chosen for the other squad
    QuestType questType = QuestType::Main;
    bool isMockCombatMode = false;
    std::shared_ptr<data::rt::FollowUser> trialUnit;
    OrganizeItem orgItem = OrganizeItem::Character;  ///< what the trial unit fills
    bool isReturnMockCombat = false;
    bool isTimeAttackMode = false;  ///< shows the squad of a record
    std::shared_ptr<TimeAttack::OrganizeInfo> timeAttackOrganizeInfo;
    std::shared_ptr<TimeAttack::ReportParam> timeAttackReportParam;
    std::function<void()> onPrepareCallback;
    std::function<void()> onLeaveCallback;
};

}
