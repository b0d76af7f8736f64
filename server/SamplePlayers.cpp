#include "server/SamplePlayers.h"

#include "master/character/Character.h"
#include "master/character/Experience.h"
#include "master/item/Item.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/quest/QuestStage.h"
#include "server/Armoury.h"
#include "server/Belongings.h"
#include "server/Missions.h"
#include "server/NewPlayer.h"

#include <ranges>

namespace server {

namespace {

/// How far a player is.
struct Progress
{
    std::string_view name;
    int level;
    int limitBreakStage;
    double done;  ///< the part of stages and of what can be owned
    int money, dia, itemsOfEach;
};

constexpr Progress midWay{"ミナト", 25, 2, 0.5, 350'000, 3'200, 30};
constexpr Progress far{"アカツキ", 80, 5, 1, 98'000'000, 64'000, 900};

template <class Rows>
auto Share(Rows const& rows, double part)
{
    return rows | std::views::take(ptrdiff_t(std::ceil(double(rows.size()) * part)));
}

/// Of those whom players can own: the others have no number in the encyclopedia.
template <class Master>
auto FirstStages()
{
    return Master::Where([](auto const& row) { return row.exceedLimitStage == 1 && row.dictionaryNumber > 0; });
}

void SetStatus(UserStatus& status, Progress const& progress)
{
    auto const& level = Master::OrDefault(Master::PlayerExpMaster::GetLevel(progress.level));
    status.playerName = progress.name;
    status.playerMessage = "よろしくお願いします。";
    status.unitComment = "朝の見回りは\nおまかせください！";
    status.playerLevel = progress.level;
    status.playerExp = level.totalExp;
    status.stamina = status.staminaMax = level.staminaMax;
    status.money = progress.money;
    status.diaFree = progress.dia;
    status.recyclePoint = status.gachaPoint = status.zurPoint = progress.itemsOfEach;
}

void CollectUnits(PlayerData& player, Progress const& progress)
{
    for (auto const* row : Share(FirstStages<Master::CharacterMaster>(), progress.done))
        if (!player.userCharacterData.First(&UserCharacter::characterId, row->characterId))
            GiveCharacter(player, row->characterId);
    for (auto const* row : Share(FirstStages<Master::ZurMaster>(), progress.done))
        if (!player.userZurData.First(&UserZur::zurId, row->zurId))
            GiveZur(player, row->zurId);
    for (auto const* row : Share(Master::WeaponMaster::GetAllRecords(), progress.done))
        GiveWeapon(player, row->id);
}

void TrainUnits(PlayerData& player, Progress const& progress)
{
    for (auto const& pilot : player.userCharacterData.data)
    {
        pilot->exceedLimitStage = progress.limitBreakStage;
        pilot->isNew = false;
        auto const& row = Master::OrDefault(Master::CharacterMaster::GetById(pilot->characterId, pilot->exceedLimitStage));
        auto const* level = Master::CharacterExpMaster::GetLevelDataByLevel(row.expId, int(row.levelMax * progress.done));
        pilot->exp = Master::OrDefault(level).totalExp;
    }
    for (auto const& zur : player.userZurData.data)
    {
        zur->exceedLimitStage = progress.limitBreakStage;
        zur->isNew = false;
    }
}

/// Those who are in no squad yet form the second one.
void FormSecondSquad(PlayerData& player)
{
    auto const isUsed = [&](int64_t UserOrganize::*member, int64_t id) { return player.userOrganizeData.First(member, id) != nullptr; };
    auto pilots = player.userCharacterData.Where([&](auto const& pilot) { return !isUsed(&UserOrganize::userCharacterId, pilot.id); });
    auto zurs = player.userZurData.Where([&](auto const& zur) { return !isUsed(&UserOrganize::userZurId, zur.id); });
    for (auto const& place : player.userOrganizeData.data)
        if (place->organizeNumber == 2 && size_t(place->unitNumber) <= std::min(pilots.size(), zurs.size()))
        {
            place->userCharacterId = pilots[place->unitNumber - 1]->id;
            place->userZurId = zurs[place->unitNumber - 1]->id;
        }
}

void ClearStages(PlayerData& player, Progress const& progress)
{
    ServerDate const now(DateTime::Now());
    for (auto const* row : Share(Master::QuestStageMaster::GetAllRecords(), progress.done))
    {
        auto stage = player.userQuestStageData.GetOrAdd(row->id);
        stage->id = NewRecordId(player);
        stage->userId = player.userStatus.id;
        stage->cleared = stage->evaluation1 = stage->evaluation2 = stage->evaluation3 = true;
        stage->lastUpdate = now;
        Count(player, Deed::WinQuest);
        Count(player, Deed::WinStage, 1, row->id);
    }
    Count(player, Deed::WinEventQuest, 5, 1);
}

/// Pilots of all levels, the same ones over and over.
void CrowdList(PlayerData& player)
{
    constexpr int pilots = 60, stages = 5, levelStep = 7;
    auto const& all = player.userCharacterData.data;
    for (int i = 0; all.size() < size_t(pilots); ++i)
    {
        auto& pilot = GiveCharacter(player, all[size_t(i)]->characterId);
        pilot.exceedLimitStage = i % stages + 1;
        auto const& row = Master::OrDefault(Master::CharacterMaster::GetById(pilot.characterId, pilot.exceedLimitStage));
        pilot.exp = Master::OrDefault(Master::CharacterExpMaster::GetLevelDataByLevel(row.expId, i * levelStep % row.levelMax + 1)).totalExp;
        pilot.isNew = i % levelStep == 0;
    }
}

void FillBoxes(PlayerData& player)
{
    auto const& status = player.userStatus;
    auto const& zurs = player.userZurData.data;
    for (size_t i = 0; zurs.size() < size_t(status.inventoryZurMax); ++i)
        GiveZur(player, zurs[i]->zurId);
    auto const& weapons = player.userWeaponData.data;
    for (size_t i = 0; weapons.size() < size_t(status.inventoryWeaponMax); ++i)
        FindWeapon(player, weapons[i]->weaponId, 1, 5);
}

}

PlayerData SamplePlayer(Sample sample, int64_t id)
{
    auto player = NewPlayer(id, "ケイ");
    if (sample == Sample::New)
        return player;

    auto const& progress = sample == Sample::MidWay ? midWay : far;
    SetStatus(player.userStatus, progress);
    CollectUnits(player, progress);
    TrainUnits(player, progress);
    FormSecondSquad(player);
    for (auto const* item : Master::ItemMaster::GetAllRecords())
        GiveItem(player, item->id, progress.itemsOfEach);
    ClearStages(player, progress);
    if (sample == Sample::MidWay)  // the next victory brings a level
        player.userStatus.playerExp = Master::OrDefault(Master::PlayerExpMaster::GetLevel(progress.level + 1)).totalExp - 1;
    if (sample == Sample::Full)
    {
        CrowdList(player);
        FillBoxes(player);
    }
    return player;
}

}
