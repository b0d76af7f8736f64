#include "server/Winnings.h"

#include "master/battle/BattleStage.h"
#include "master/event/Event.h"
#include "server/Armoury.h"
#include "server/Growth.h"
#include "server/Missions.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "utility/Random.h"

namespace server {

namespace {

using data::rt::CampaignBoon;

constexpr int usualDrops = 3;

/// `Row` is one of drops or rewards.
template <class Row>
void Win(PlayerData& player, Row const& row, Goods const& goods, std::vector<WonItem>& won, Winnings& winnings)
{
    WonItem item{row.itemType, row.itemId, goods.amount, row.param1, row.param2};
    if (row.itemType == ItemContainerType::Weapon)
    {
        auto drawn = DrawWeapon(row.itemId, row.param1, row.param2);
        if (HasRoom(player, goods))
            item.userWeaponId = KeepWeapon(player, std::move(drawn)).id;
        else
            SendWeapon(player, std::move(drawn), MailSender::Quest);
    }
    else if (row.itemType == ItemContainerType::Character)
    {
        auto const before = player.userCharacterData.First(&UserCharacter::characterId, row.itemId);
        auto const became = Give(player, goods);
        auto const pilot = player.userCharacterData.First(&UserCharacter::characterId, row.itemId);
        UserGachaResultItem result{.isNew = !before, .characterId = row.itemId, .userCharacterId = pilot ? pilot->id : 0};
        if (before)
        {
            result.itemId = became.itemId;
            result.itemAmount = became.amount;
        }
        winnings.rewardCharacter.push_back(std::make_shared<UserGachaResultItem>(result));
    }
    else
        GiveOrSend(player, goods, MailSender::Quest);
    won.push_back(item);
}

/// In percent, for the units that the event favours.
int EventBonus(PlayerData const& player, int eventId, std::span<int64_t const> pilots)
{
    int bonus = 0;
    for (int64_t id : pilots)
        if (auto const pilot = player.userCharacterData.getById(id))
            bonus += Master::EventCharactersMaster::BonusOf(eventId, pilot->characterId);
    return bonus;
}

void WinEventPoints(PlayerData& player, int pointId, int min, int max, int bonus, Winnings& winnings)
{
    if (pointId < 1)
        return;
    int const amount = RandomUtility::RandomInRange(min, std::max(min, max)) * (100 + bonus) / 100;
    GiveOrSend(player, {ItemContainerType::EventPoint, pointId, amount});
    winnings.eventPoints.push_back({.itemType = ItemContainerType::EventPoint, .amount = amount, .param2 = pointId});
}

}

std::vector<int> DrawDrops(int battleStageId, data::rt::Campaigns const& campaigns)
{
    auto const& battle = Master::OrDefault(Master::BattleStageMaster::GetById(battleStageId));
    auto const table = Master::BattleDropMaster::GetByDropTableId(battle.dropTableId);
    auto const weightOf = [&](Master::BattleDropRecord const* drop) {
        return drop->itemType == ItemContainerType::Weapon ? campaigns.Change(CampaignBoon::WeaponDrop, drop->weight) : drop->weight;
    };
    std::vector<int> drops;
    for (int left = battle.stageRewardNum > 0 ? battle.stageRewardNum : usualDrops; left > 0; --left)
        if (auto const* drop = WeightSample(table, weightOf))
            drops.push_back(drop->id);
    return drops;
}

void WinBattle(PlayerData& player, QuestStage const& stage, int battleStageId, std::vector<int> const& drops, Crew const& crew, Winnings& winnings)
{
    auto const& battle = Master::OrDefault(Master::BattleStageMaster::GetById(battleStageId));
    auto const campaigns = CampaignsOn(player, stage);
    GiveMoney(player, campaigns.Change(CampaignBoon::Money, battle.rewardMoney));
    AddPlayerExp(player, campaigns.Change(CampaignBoon::PlayerExp, battle.playerRewardExp));
    int const exp = campaigns.Change(CampaignBoon::CharacterExp, battle.rewardExp);
    for (int64_t id : crew.pilots)
        if (auto const pilot = player.userCharacterData.getById(id))
        {
            AddExp(player, *pilot, exp);
            ++pilot->battleCount;
        }
    for (int64_t id : crew.supporters)
        if (auto const supporter = player.userCharacterData.getById(id))
            AddExp(player, *supporter, exp / 2);
    for (int id : drops)
        if (auto const* drop = Master::BattleDropMaster::GetById(id))
            Win(player, *drop, Increase(GoodsOf(*drop), campaigns), winnings.drop, winnings);

    int const bonus = EventBonus(player, stage.eventId, crew.pilots);
    WinEventPoints(player, battle.eventPointId1, battle.eventPointAmount1Min, battle.eventPointAmount1Max, bonus, winnings);
    WinEventPoints(player, battle.eventPointId2, battle.eventPointAmount2Min, battle.eventPointAmount2Max, bonus, winnings);
}

void WinStage(PlayerData& player, QuestStage const& stage, std::array<bool, 3> stars, std::span<int64_t const> pilots, Winnings& winnings)
{
    auto const before = ProgressOf(player, stage);
    MarkCleared(player, stage, stars);
    auto const after = ProgressOf(player, stage);

    int const bonus = EventBonus(player, stage.eventId, pilots);
    auto const win = [&](Master::StageRewardRecord const& reward) {
        auto goods = GoodsOf(reward);
        if (reward.itemType == ItemContainerType::EventPoint)
            goods.amount = goods.amount * (100 + bonus) / 100;
        Win(player, reward, goods, winnings.reward, winnings);
    };
    std::vector<Master::StageRewardRecord const*> lottery;
    for (auto const* reward : stage.rewards)
    {
        bool const isDue = reward->slotType == SlotType::Fixed || (reward->slotType == SlotType::Clear && !before.isCleared) ||
                           (reward->slotType == SlotType::Star3 && !before.HasAllStars() && after.HasAllStars());
        if (isDue)
            win(*reward);
        else if (reward->slotType == SlotType::Lottery)
            lottery.push_back(reward);
    }
    for (int left = stage.lotteryDraws; left > 0; --left)
        if (auto const* reward = WeightSample(lottery, &Master::StageRewardRecord::weight))
            win(*reward);

    Count(player, Deed::WinQuest);
    if (stage.type == QuestType::Event)
        Count(player, Deed::WinEventQuest, 1, stage.eventId);
    else if (stage.type == QuestType::Main)
        Count(player, Deed::WinStage, 1, stage.id);
}

}
