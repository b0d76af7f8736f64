#include "server/SamplePlayers.h"

#include "master/character/Character.h"
#include "master/character/Experience.h"
#include "master/event/Event.h"
#include "master/event/Expedition.h"
#include "master/item/Item.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/quest/QuestStage.h"
#include "master/text/Mission.h"
#include "server/Armoury.h"
#include "server/Belongings.h"
#include "server/Missions.h"
#include "server/NewPlayer.h"
#include "server/QuestStages.h"
#include "server/Rewards.h"
#include "server/Wallet.h"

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
    int friends;  ///< whom he follows
};

constexpr Progress midWay{"ミナト", 25, 2, 0.5, 350'000, 3'200, 30, 2};
constexpr Progress far{"アカツキ", 80, 5, 1, 98'000'000, 64'000, 900, 6};

/// The first of them.
template <class Rows>
Rows Share(Rows rows, double part)
{
    rows.resize(size_t(std::ceil(double(rows.size()) * part)));
    return rows;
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
    status.followCount = progress.friends;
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
        Reach(player, Deed::PilotLevel, Master::OrDefault(level).level);
    }
    for (auto const& zur : player.userZurData.data)
    {
        SetLimitBreak(*zur, progress.limitBreakStage);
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
    constexpr std::array allStars{true, true, true};
    for (auto const* row : Share(Master::QuestStageMaster::GetAllRecords(), progress.done))
    {
        MarkCleared(player, FindStage(QuestType::Main, row->id), allStars);
        Count(player, Deed::WinQuest);
        Count(player, Deed::WinStage, 1, row->id);
    }
}

void PlayEvents(PlayerData& player, Progress const& progress)
{
    auto const now = ServerClock::NetworkDate();
    for (auto const* event : Master::EventMaster::GetAllRecords())
    {
        if (now < event->StartDate() || now >= event->EndDate())
            continue;
        for (auto const* row : Share(Master::EventQuestStageMaster::Where(&Master::StageRecord::eventId, event->id), progress.done))
        {
            MarkCleared(player, FindStage(QuestType::Event, row->id), {true, true, false});
            Count(player, Deed::WinEventQuest, 1, event->id);
        }
        if (event->eventPointId1 > 0)
            GiveEventPoints(player, event->eventPointId1, progress.itemsOfEach);
    }
}

/// Those in no squad are away on the first two expeditions: one is back, the other half way.
void SendExpeditions(PlayerData& player)
{
    auto const isFree = [&](auto const& pilot) { return !player.userOrganizeData.First(&UserOrganize::userCharacterId, pilot.id); };
    auto free = player.userCharacterData.Where(isFree);
    auto const now = ServerClock::NetworkDate();
    for (auto const* row : Master::ExpeditionMaster::GetAllRecords() | std::views::take(2))
    {
        auto const stage = player.userQuestStage.Get(row->questId);
        if ((row->questId != 0 && !(stage && stage->cleared)) || free.size() < 2)
            continue;
        auto const left = player.userExpeditionData.data.empty() ? 0 : row->time / 2;
        auto expedition = player.userExpeditionData.GetOrAdd(row->id);
        *expedition = {.id = NewRecordId(player), .userId = player.userStatusData.id, .expeditionId = row->id, .status = UserExpedition::Expedition,
                       .completedTime = ServerDate(now + std::chrono::minutes(left))};
        for (auto const* reward : Master::ExpeditionRewardMaster::GetByRewardId(row->rewardId))
            if (reward->fixedReward)
                expedition->rewardIds.push_back(reward->id);
        for (auto* place : {&expedition->characterId1, &expedition->characterId2})
        {
            *place = free.back()->id;
            free.pop_back();
        }
    }
}

/// What was achieved long ago has been received, but for the last of its kind. The missions of the day wait, and draws are missing.
/// Who is mid way has done with those for beginners.
void ReceiveMissions(PlayerData& player, Progress const& progress)
{
    Count(player, Deed::Draw, 6);
    Count(player, Deed::Follow, progress.friends);
    std::map<MissionType, std::shared_ptr<UserMission>> last;
    for (auto const* row : Master::MissionMaster::GetAllRecords())
    {
        PrepareMissions(player);  // the one before may have opened it
        auto const mission = player.mission.Get(row->id);
        bool const isAchieved = mission && mission->achievementValue >= row->targetValue;
        if (!isAchieved || (row->missionType != MissionType::Onetime && row->missionType != MissionType::Beginner))
            continue;
        mission->isNotified = mission->isReceived = true;
        mission->receivedDate = ServerDate(ServerClock::NetworkDate());
        last[row->missionType] = mission;
    }
    for (auto const& [kind, mission] : last)
        mission->isReceived = kind == MissionType::Beginner && progress.done < 1;
}

/// One has been received, one ends tomorrow, and a pilot is among them.
void FillPresentBox(PlayerData& player)
{
    auto const now = ServerClock::NetworkDate();
    auto const& item = *Master::ItemMaster::GetAllRecords().front();
    auto& received = Send(player, {ItemContainerType::Money, 0, 20'000}, {"クエスト達成のお祝い", "これからの活躍に期待しています。", MailSender::Quest});
    received.readFlag = true;
    received.readDate = ServerDate(now);
    Send(player, {ItemContainerType::Dia, 0, 50}, {"ミッション達成の報酬", "早めに受け取ってください。", MailSender::Mission}).deadlineDate = ServerDate(now + std::chrono::days(1));
    Send(player, {ItemContainerType::Item, item.id, 3}, {"ログインのお礼", "今日もよろしくお願いします。"});
    Send(player, {ItemContainerType::Weapon, player.userWeaponData.data.front()->weaponId, 1}, {"所持数の上限を超えた品", "空きがなかったので、こちらで預かりました。"});
    Send(player, {ItemContainerType::Character, player.userCharacterData.data.back()->characterId, 1}, {"召集のおまけ", "新しい仲間です。", MailSender::Gacha});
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

/// He has bought places for weapons.
void FillBoxes(PlayerData& player)
{
    auto& status = player.userStatusData;
    status.inventoryWeaponMax = 200;
    auto const& zurs = player.userZurData.data;
    for (size_t i = 0; zurs.size() < size_t(status.inventoryZurMax); ++i)
        GiveZur(player, zurs[i]->zurId);
    auto const& weapons = player.userWeaponData.data;
    for (size_t i = 0; weapons.size() < size_t(status.inventoryWeaponMax); ++i)
        FindWeapon(player, weapons[i]->weaponId, 1, 5);
}

}

PlayerData SamplePlayer(Sample sample, int64_t id, int tutorialStep)
{
    auto player = NewPlayer(id, "ケイ", tutorialStep);
    if (sample == Sample::New)
        return player;

    auto const& progress = sample == Sample::MidWay ? midWay : far;
    player.joined = player.joined - std::chrono::days(100);
    SetStatus(player.userStatusData, progress);
    CollectUnits(player, progress);
    TrainUnits(player, progress);
    FormSecondSquad(player);
    for (auto const* item : Master::ItemMaster::GetAllRecords())
        GiveItem(player, item->id, progress.itemsOfEach);
    ClearStages(player, progress);
    PlayEvents(player, progress);
    SendExpeditions(player);
    ReceiveMissions(player, progress);
    FillPresentBox(player);
    if (sample == Sample::MidWay)  // the next victory brings a level
        player.userStatusData.playerExp = Master::OrDefault(Master::PlayerExpMaster::GetLevel(progress.level + 1)).totalExp - 1;
    if (sample == Sample::Full)
    {
        CrowdList(player);
        FillBoxes(player);
    }
    return player;
}

}
