#pragma once

#include "app/scene/SceneArgument.h"
#include "app/sound/Sounds.h"
#include "data/runtime/Views.h"
#include "master/Enums.h"

namespace ziz {

struct RankedSquad;
struct TIMEATTACK_REPORT_REQ;

/// `Normal`: the squad sorties from here. `Simulation`: it is chosen for a quest that another screen begins.
ENUM(SortieMode, Off, Normal, Simulation, MockCombat)

/// The player's squads.
struct OrganizeSceneArgument : SceneArgumentOf<Scenes::Organize>
{
    OrganizeSceneArgument() { bgmMasterId = Sounds::Bgm_Organization; }

    /// Over this screen, which is shown again in the end.
    std::optional<Scenes> fromScene;
    int groupNumber = 1;  ///< the squad that is shown first
    std::function<void(int squad)> onChosen;

    SortieMode sortieMode = SortieMode::Off;
    int stageId = -1;  ///< where the squad is to go
    QuestType questType = QuestType::Main;
    int otherSquadNum = -1;  ///< already chosen for the other squad

    std::shared_ptr<data::rt::FollowUser> trialUnit;  ///< to try out in a squad of the player's
    Modules::Scene::Argument trialPage;               ///< that shows it, for whoever comes back
    bool isReturnMockCombat = false;                  ///< from a battle in which one was tried out

    /// Shows the squad of a record. Without a report it is the player's own.
    std::shared_ptr<RankedSquad> timeAttackOrganizeInfo;
    std::shared_ptr<TIMEATTACK_REPORT_REQ> timeAttackReportParam;
    std::string recordTitle;

    std::function<void()> onPrepareCallback;
    std::function<void()> onLeaveCallback;
};

}
