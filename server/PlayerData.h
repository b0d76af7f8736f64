// All that is stored of a player. A new kind of record is a new member here; players without it get its defaults.
#pragma once

#include "platform/Fields.h"

namespace server {

struct PlayerData
{
    std::string playerName;
    int playerLevel = 1;
    int tutorialStep = 0;
    int termsOfServiceVersion = 0;  ///< the version that the player has agreed to
    std::map<int, std::string> blobs;  ///< what a device has put aside, by kind

    FIELDS(PlayerData, playerName, playerLevel, tutorialStep, termsOfServiceVersion, blobs)
};

}
