// Limits that the server sets at each start.
#pragma once

#include "platform/Fields.h"

namespace ziz {

struct ServerConstants
{
    int challengesLimit = 0;         ///< of a hard or event stage, a day
    int paidChallengesLimit = 0;     ///< paid recoveries of them, a day
    int paidChallengesPrice = 0;
    int paidChallengesUnit = 0;      ///< challenges that one paid recovery gives
    int secondPerStamina = 0;
    int secondPerMoneyDeposit = 1;
    int playerLevelMax = 0;
    int gachaTicket1 = 0;            ///< items by id
    int gachaTicket10 = 0;
    int pickupTicket = 0;
    int questAlmighty = 0;
    int recycleWeaponLimit = 0;
    int recyclePartsLimit = 0;
    int mailMax = 0;
    int repeatMax = 0;
    int missionReceiveAllLimit = 0;

    static ServerConstants const& Instance() { return current; }
    static void SetConstants(ServerConstants const& constants) { current = constants; }

    FIELDS(ServerConstants, challengesLimit, paidChallengesLimit, paidChallengesPrice, paidChallengesUnit, secondPerStamina,
           secondPerMoneyDeposit, playerLevelMax, gachaTicket1, gachaTicket10, pickupTicket, questAlmighty, recycleWeaponLimit,
           recyclePartsLimit, mailMax, repeatMax, missionReceiveAllLimit)

private:
    static ServerConstants current;
};

inline ServerConstants ServerConstants::current;

}
