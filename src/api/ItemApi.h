// Items, the present box, missions and login bonuses. What the player gets is in his records when an operation returns;
// its reply says what that was.
#pragma once

#include "api/ItemRecords.h"
#include "api/RecordsApi.h"
#include "data/runtime/ItemContainer.h"

namespace ziz {

class ItemApi : public virtual RecordsApi
{
public:
    /// Whether items still show that they are new. Nobody waits for it.
    Task<Result> ItemUpdate(std::vector<ITEM_UPDATE> items);
    Task<Reply<ITEM_RANDOMPRESENTOX_RES>> ItemRandomPresentBox(int itemId, int amount);
    /// Fragments of pilots for such as stand in for any pilot's.
    Task<Reply<ITEM_EXCHANGEFRAGMENT_RES>> ItemExchangeFragment(int targetFragmentId, std::vector<UsedFragment> fragments);
    /// Those of these goods that are items, on this device alone.
    void AddItems(std::vector<data::rt::ItemContainer> const& goods);

    Task<Reply<MAIL_READ_RES>> MailRead(std::vector<int64_t> mailIds);
    /// All that are not yet received.
    Task<Reply<MAIL_READ_RES>> MailReadAll();
    /// Those that are received or over.
    Task<Result> MailDelete();

    /// The rewards of this day, if it is the first call of it. They lie in the present box. Who only looks at them in between, as on an
    /// event's page, hears of them again at home.
    Task<Reply<LOGINBONUS_RES>> LoginBonus(bool isInBetween = false);
    /// Whether home has yet to present those of today.
    bool CanReceiveTodayLoginBonus() const;
    bool CanReceiveTodayLoginBonusSlot() const;

    Task<Reply<MISSION_RECEIVE_RES>> MissionReceive(int missionId);
    Task<Reply<MISSION_RECEIVE_ALL_RES>> MissionReceiveAll(int eventId = 0);
    /// The player has seen that he achieved them.
    Task<Result> MissionUpdateNotified(std::vector<int> missionIds);
    /// He has come so far with a mission that the server can't count by itself.
    Task<Result> MissionUpdateAchievement(int missionId, int value);
};

}
