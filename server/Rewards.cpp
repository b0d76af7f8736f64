#include "server/Rewards.h"

#include "data/guide/Money.h"
#include "data/runtime/ItemContainer.h"
#include "data/runtime/MissionData.h"
#include "master/character/Character.h"
#include "master/item/Item.h"
#include "server/Armoury.h"
#include "server/Belongings.h"
#include "server/Wallet.h"

namespace server {

namespace {

constexpr auto mailLasts = std::chrono::days(30);

Letter NoRoom(MailSender from) { return {"所持数の上限を超えた品", "空きがなかったので、こちらで預かりました。", from}; }

Goods GiveCharacterOnce(PlayerData& player, Goods const& goods)
{
    bool const isNew = !player.userCharacterData.First(&UserCharacter::characterId, goods.itemId);
    if (isNew)
        GiveCharacter(player, goods.itemId);
    auto const& master = Master::OrDefault(Master::CharacterMaster::GetById(goods.itemId, 1));
    Goods const instead{ItemContainerType::Item, master.gachaItemId, master.gachaItemAmount * (std::max(goods.amount, 1) - isNew)};
    if (instead.itemId != 0 && instead.amount > 0)
        Give(player, instead);
    return isNew ? goods : instead;
}

}

Goods Increase(Goods goods, data::rt::Campaigns const& campaigns)
{
    using data::rt::CampaignBoon;
    if (goods.itemType == ItemContainerType::Money)
        goods.amount = campaigns.Change(CampaignBoon::Money, goods.amount);
    if (goods.itemType == ItemContainerType::Item)
    {
        bool const raisesSkills = Master::OrDefault(Master::ItemMaster::GetById(goods.itemId)).itemKind == ItemKind::SkillStrength;
        goods.amount = campaigns.Change(raisesSkills ? CampaignBoon::SkillUpAmount : CampaignBoon::ItemAmount, goods.amount);
    }
    return goods;
}

bool Exists(Goods const& goods)
{
    data::rt::ItemContainer const thing(goods);
    switch (goods.itemType)
    {
    case ItemContainerType::Character: return thing.Character() != nullptr;
    case ItemContainerType::Zur: return thing.Zur() != nullptr;
    case ItemContainerType::Weapon: return thing.Weapon() != nullptr;
    case ItemContainerType::Item: return thing.Item() != nullptr;
    default: return true;
    }
}

bool HasRoom(PlayerData const& player, Goods const& goods)
{
    auto const& status = player.userStatusData;
    switch (goods.itemType)
    {
    case ItemContainerType::Zur: return int(player.userZurData.data.size()) + goods.amount <= status.inventoryZurMax;
    case ItemContainerType::Weapon: return int(player.userWeaponData.data.size()) + goods.amount <= status.inventoryWeaponMax;
    case ItemContainerType::Money: return status.money + goods.amount <= data::rt::MostMoney;
    default: return true;
    }
}

Goods Give(PlayerData& player, Goods const& goods)
{
    auto& status = player.userStatusData;
    switch (goods.itemType)
    {
    case ItemContainerType::Character: return GiveCharacterOnce(player, goods);
    case ItemContainerType::Zur:
        for (int i = 0; i < goods.amount; ++i)
            GiveZur(player, goods.itemId);
        break;
    case ItemContainerType::Weapon:
        for (int i = 0; i < goods.amount; ++i)
            KeepWeapon(player, DrawWeapon(goods.itemId));
        break;
    case ItemContainerType::Item: GiveItem(player, goods.itemId, goods.amount); break;
    case ItemContainerType::Money: GiveMoney(player, goods.amount); break;
    case ItemContainerType::Dia: status.diaFree += goods.amount; break;
    case ItemContainerType::DiaPaid: status.diaPaid += goods.amount; break;
    case ItemContainerType::RecyclePoint: status.recyclePoint += goods.amount; break;
    case ItemContainerType::ZurPoint: status.zurPoint += goods.amount; break;
    case ItemContainerType::EventPoint: GiveEventPoints(player, goods.itemId, goods.amount); break;
    case ItemContainerType::Stamina: GiveStamina(player, goods.amount); break;
    case ItemContainerType::Skin: status.skinCollectionCount += goods.amount; break;
    case ItemContainerType::Utility: AddUtility(player, Master::OrDefault(Master::ShopUtilityProductMaster::GetById(goods.itemId)), goods.amount); break;
    case ItemContainerType::Subscription:
    case ItemContainerType::None: break;
    }
    return goods;
}

UserMail& Send(PlayerData& player, Goods const& goods, Letter const& letter)
{
    auto const now = ServerClock::NetworkDate();
    auto mail = std::make_shared<UserMail>();
    mail->id = NewRecordId(player);
    mail->subject = letter.subject;
    mail->content = letter.content;
    mail->itemType = goods.itemType;
    mail->itemId = goods.itemId;
    mail->amount = goods.amount;
    mail->rcptType = int(letter.from);
    mail->sendDate = ServerDate(now);
    mail->deadlineDate = ServerDate(now + mailLasts);
    player.userMailData.apend(mail);
    return *mail;
}

UserMail& SendWeapon(PlayerData& player, UserWeapon drawn, MailSender from)
{
    auto& mail = Send(player, {ItemContainerType::Weapon, drawn.weaponId, 1}, NoRoom(from));
    drawn.id = mail.id;
    player.mailedWeapons.apend(std::make_shared<UserWeapon>(std::move(drawn)));
    return mail;
}

void SendSubscribed(PlayerData& player, Master::ShopSubscriptionProductRecord const& product)
{
    for (auto const* reward : Master::ShopSubscriptionRewardMaster::Where(&Master::ShopSubscriptionRewardRecord::rewardId, product.rewardId))
        Send(player, GoodsOf(*reward), {product.name, "今日の品です。"});
}

void AddUtility(PlayerData& player, Master::ShopUtilityProductRecord const& product, int times)
{
    auto& status = player.userStatusData;
    int const amount = product.param1 * times;
    switch (product.productKind)
    {
    case UtilityPuroductKind::ZurSlot: status.inventoryZurMax += amount; break;
    case UtilityPuroductKind::WeaponSlot: status.inventoryWeaponMax += amount; break;
    case UtilityPuroductKind::GachaSlot: status.materialGachaSlotMax += amount; break;
    case UtilityPuroductKind::OrganizeSlot: status.organizeSetSlotMax += amount; break;
    case UtilityPuroductKind::ExpeditionSlot: status.expeditionSlotMax += amount; break;
    case UtilityPuroductKind::VuverorKey:
        if (auto const* key = Master::ItemMaster::First(&Master::ItemRecord::itemKind, ItemKind::VuverorKey))
            GiveItem(player, key->id, amount);
        break;
    case UtilityPuroductKind::None: break;
    }
}

Delivery GiveOrSend(PlayerData& player, Goods const& goods, MailSender from)
{
    if (HasRoom(player, goods))
        return {Give(player, goods)};
    if (goods.itemType != ItemContainerType::Weapon)
        Send(player, goods, NoRoom(from));
    else
        for (int i = 0; i < goods.amount; ++i)
            SendWeapon(player, DrawWeapon(goods.itemId), from);
    return {goods, true};
}

std::optional<Goods> Unpack(PlayerData& player, UserMail const& mail)
{
    Goods const present{mail.itemType, mail.itemId, mail.amount};
    if (!HasRoom(player, present))
        return std::nullopt;
    auto const weapon = player.mailedWeapons.getById(mail.id);
    if (!weapon)
        return Give(player, present);
    KeepWeapon(player, *weapon);
    player.mailedWeapons.remove({&mail.id, 1});
    return present;
}

void DropPastMails(PlayerData& player)
{
    auto& mails = player.userMailData;
    std::erase_if(mails.data, [](auto const& mail) { return data::rt::IsOver(*mail); });
    std::erase_if(player.mailedWeapons.data, [&](auto const& weapon) { return !mails.getById(weapon->id); });
}

}
