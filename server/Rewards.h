// What players are given by quests, missions, shops and presents, whatever its kind.
#pragma once

#include "data/quest/CampaignData.h"
#include "master/shop/Billing.h"
#include "server/PlayerData.h"

namespace server {

/// Where a present comes from.
enum class MailSender { Management = 1, Gacha, Quest, Mission };

/// The goods that a row of a master table tells of.
template <class Row>
Goods GoodsOf(Row const& row)
{
    return {row.itemType, row.itemId, row.amount};
}

/// So much more of it as the campaigns promise.
Goods Increase(Goods goods, data::rt::Campaigns const& campaigns);

/// Whether the game's tables still have it: new content may take things away.
bool Exists(Goods const& goods);

/// False if the hangar or the armoury is full.
bool HasRoom(PlayerData const& player, Goods const& goods);

/// Tells what it has become: who has the pilot already gets the item that stands for him.
Goods Give(PlayerData& player, Goods const& goods);

/// What is written to a present.
struct Letter
{
    std::string subject, content;
    MailSender from = MailSender::Management;
};

/// Puts it into the present box. Weapons come as they were drawn.
UserMail& SendWeapon(PlayerData& player, UserWeapon drawn, MailSender from);
UserMail& Send(PlayerData& player, Goods const& goods, Letter const& letter);

/// What a subscription brings each day.
void SendSubscribed(PlayerData& player, Master::ShopSubscriptionProductRecord const& product);

/// More room, or keys.
void AddUtility(PlayerData& player, Master::ShopUtilityProductRecord const& product, int times);

struct Delivery
{
    Goods goods;  ///< as `Give` tells them
    bool isInBox = false;
};

/// Gives it, or sends what there is no room for.
Delivery GiveOrSend(PlayerData& player, Goods const& goods, MailSender from = MailSender::Management);

/// What a mail brings. None if there is no room for it.
std::optional<Goods> Unpack(PlayerData& player, UserMail const& mail);

/// Those that nobody can take any more.
void DropPastMails(PlayerData& player);

}
