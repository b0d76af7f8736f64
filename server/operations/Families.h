// Every family of operations. A new one is a file in this folder and a line here.
#pragma once

#include "server/Operation.h"

namespace server {

Operations AccountOperations();
Operations SystemOperations();
Operations ProfileOperations();
Operations GrowthOperations();
Operations TraitOperations();
Operations RecyclingOperations();
Operations UnitOperations();
Operations ItemOperations();
Operations PresentOperations();
Operations QuestOperations();
Operations RepeatOperations();
Operations SortieOperations();
Operations BattleOperations();
Operations ExpeditionOperations();
Operations GachaOperations();
Operations FriendOperations();
Operations LinkOperations();
Operations ModeOperations();
Operations RankingOperations();
Operations ShopOperations();
Operations DeveloperOperations();

inline constexpr Operations (*families[])() = {
    AccountOperations,
    SystemOperations,
    ProfileOperations,
    GrowthOperations,
    TraitOperations,
    RecyclingOperations,
    UnitOperations,
    ItemOperations,
    PresentOperations,
    QuestOperations,
    RepeatOperations,
    SortieOperations,
    BattleOperations,
    ExpeditionOperations,
    GachaOperations,
    FriendOperations,
    LinkOperations,
    ModeOperations,
    RankingOperations,
    ShopOperations,
    DeveloperOperations,
};

}
