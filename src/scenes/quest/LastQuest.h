// The quest that was begun last, to which one button leads back.
#pragma once

#include "master/Enums.h"
#include "Common.h"

namespace ziz {

struct LastQuest
{
    QuestType type{};
    int stageId = 0;
    std::string name;     ///< empty before the first one
    bool isOpen = false;  ///< it may be over, played as often as a day allows, or of a kind that is begun elsewhere

    static LastQuest Find();
};

}
