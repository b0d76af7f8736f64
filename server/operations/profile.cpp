// What a player tells about himself.
#include "api/ProfileRecords.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

/// Every request says only what is to change.
struct USER_UPDATE
{
    std::optional<std::string> playerName;
    int tutorialStep = 0;
    FIELDS(USER_UPDATE, playerName, tutorialStep)
};

/// The tutorial only goes on.
void ReachTutorialStep(Player& player, int step)
{
    CheckTutorialStep(step);
    player.data.tutorialStep = std::max(player.data.tutorialStep, step);
}

NO_CONTENT Update(Player& player, USER_UPDATE const& request)
{
    if (request.playerName)
    {
        CheckText(*request.playerName, 1, maxNameLength);
        player.data.playerName = *request.playerName;
    }
    ReachTutorialStep(player, request.tutorialStep);
    return {};
}

NO_CONTENT UpdateTutorial(Player& player, USER_TUTORIAL_UPDATE_REQ const& request)
{
    ReachTutorialStep(player, request.tutorialStep);
    return {};
}

}

Operations ProfileOperations()
{
    static constexpr Operation operations[] = {
        On<Update>("user/update"),
        On<UpdateTutorial>("user/tutorial/update"),
    };
    return operations;
}

}
