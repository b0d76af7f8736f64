// The quest that the player began last. One button offers it once more.
#pragma once

#include "master/Enums.h"
#include "Common.h"

namespace ziz {

struct LastQuest
{
    QuestType type{};
    int stageId = 0;
    std::string name;
    bool isOpen = false;  ///< it may be over, or played as often as a day allows

    /// None if he has never begun one, or the game no longer has it.
    static std::optional<LastQuest> Find();
};

}
