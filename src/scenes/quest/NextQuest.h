// The quest that one button offers: the last one once more, or the next stage of the main quest after a cleared one.
#pragma once

#include "master/Enums.h"
#include "Common.h"

namespace ziz {

struct NextQuest
{
    QuestType type{};
    int stageId = 0;
    std::string name;
    bool isLast = false;
    bool isOpen = true;  ///< it may be over, or played as often as a day allows

    /// None if there is nothing to play.
    static std::optional<NextQuest> Find();
};

}
