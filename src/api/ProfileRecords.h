// What operations about the player's profile and the notices send and receive. The names are those of the protocol.
#pragma once

#include "platform/Fields.h"

namespace ziz {

struct USER_TUTORIAL_UPDATE_REQ
{
    int tutorialStep = 0;
    FIELDS(USER_TUTORIAL_UPDATE_REQ, tutorialStep)
};

struct INFOMATION_INFO_RES
{
    struct INFOMATION_CONTENT
    {
        int id = 0, topicType = 0;
        std::string topicImagePath, title, contentUrl;
        int priority = 0;
        std::string startAt, endAt, pickupImagePath;
        int pickupPriority = 0;
        std::string pickupStartAt, pickupEndAt, lastUpdate;
        FIELDS(INFOMATION_CONTENT, id, topicType, topicImagePath, title, contentUrl, priority, startAt, endAt, pickupImagePath,
               pickupPriority, pickupStartAt, pickupEndAt, lastUpdate)
    };

    std::vector<INFOMATION_CONTENT> information;
    FIELDS(INFOMATION_INFO_RES, information)
};

}
