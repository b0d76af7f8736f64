// Events of limited time, their pictures, bonus units and shops.
#pragma once

#include "master/Period.h"
#include "master/quest/StageSets.h"

namespace ziz {

ENUM(EventKind, Normal, DefenseBattle)

}

namespace ziz::Master {

/// After its end, an event's shop stays open for a while.
struct EventRecord : Period
{
    int id = 0;
    EventKind kind{};
    std::string title;
    std::string description;
    int illustSetId = 0;
    std::string shopEndDate;
    int eventPointId1 = 0, eventPointId2 = 0;
    int priority = 0;             ///< the highest comes first
    int skipEventTop = 0;         ///< above 0: begins with the list of quests
    int hardChallengesLimit = 0;  ///< tries a day; 0: any number
    int skipSimulation = 0;       ///< above 0: quests go straight to battle
    int gachaId = 0;              ///< below 1: the main gacha
    std::string eventBannerTop;

    DateTime ShopEndDate() const { return Utility::DateTimeParse(shopEndDate); }
    int64_t ShopEndTime() const { return Utility::toUnixTime(ShopEndDate()); }
    void SetShopEndTime(int64_t seconds) { shopEndDate = Utility::unixtimeToString(seconds); }

    FIELDS(EventRecord, id, kind, title, description, illustSetId, startDate, endDate, shopEndDate, eventPointId1, eventPointId2,
           priority, skipEventTop, hardChallengesLimit, skipSimulation, gachaId, eventBannerTop)
};

class EventMaster : public Table<EventMaster, int, EventRecord>
{
public:
    static constexpr std::string_view FileName = "EventData";

    /// Those that run at this time; the first to end comes first.
    static Rows GetActiveEvent(DateTime const& now)
    {
        return InOrder(&Record::EndDate, [&](Record const& event) { return event.StartDate() <= now && now < event.EndDate(); });
    }

    /// Those that are over, but whose shops are open; the first to close comes first.
    static Rows GetClosedEvent(DateTime const& now)
    {
        return InOrder(&Record::ShopEndDate, [&](Record const& event) { return event.EndDate() <= now && now < event.ShopEndDate(); });
    }

private:
    template <class End, class Test>
    static Rows InOrder(End end, Test test)
    {
        auto events = Where(test);
        std::ranges::stable_sort(events, {}, end);
        return events;
    }
};

struct EventIllustSetRecord
{
    int id = 0;
    std::string backgroundImage, bonusPilot, mainVisual, stageLogo, storyBanner, homeButtonBanner, homeSlideBanner, loginBonusTitle,
        eventPointIcon1, eventPointIcon2, eventPointIcon3, eventPointDescription1, eventPointDescription2, eventPointDescription3;

    FIELDS(EventIllustSetRecord, id, backgroundImage, bonusPilot, mainVisual, stageLogo, storyBanner, homeButtonBanner, homeSlideBanner,
           loginBonusTitle, eventPointIcon1, eventPointIcon2, eventPointIcon3, eventPointDescription1, eventPointDescription2,
           eventPointDescription3)
};

class EventIllustSetMaster : public Table<EventIllustSetMaster, int, EventIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "EventIllustSetData";
};

/// A unit that earns more points in an event.
struct EventCharactersRecord
{
    int id = 0;
    int eventId = 0;
    int characterId = 0;
    int zurId = 0;
    int bonusPercentage = 0;

    FIELDS(EventCharactersRecord, id, eventId, characterId, zurId, bonusPercentage)
};

class EventCharactersMaster : public Table<EventCharactersMaster, int, EventCharactersRecord>
{
public:
    static constexpr std::string_view FileName = "EventCharactersData";
    static Rows GetByEventId(int eventId) { return Where(&Record::eventId, eventId); }

    /// In percent; 0 if the event doesn't favour this pilot. Of several rows for him the first one counts.
    static int BonusOf(int eventId, int characterId)
    {
        auto const* row = First([=](Record const& bonus) { return bonus.eventId == eventId && bonus.characterId == characterId; });
        return row ? row->bonusPercentage : 0;
    }
};

struct EventShopRecord : Period
{
    int id = 0;
    int eventId = 0;
    std::string title;
    std::string banner;
    int characterId = 0;  ///< who keeps the shop, and how he stands there
    glm::vec3 characterPosition{0};
    float characterScale = 0;

    FIELDS(EventShopRecord, id, eventId, title, banner, startDate, endDate, characterId, characterPosition, characterScale)
};

class EventShopMaster : public Table<EventShopMaster, int, EventShopRecord>
{
public:
    static constexpr std::string_view FileName = "EventShopData";
    static Record const* GetByEventId(int eventId) { return First(&Record::eventId, eventId); }
};

struct EventShopItemRecord
{
    int id = 0;
    int eventId = 0;
    int eventShopId = 0;
    int itemId = 0;
    ItemContainerType itemType{};
    int itemAmount = 0;
    int price = 0;          ///< in points of the event
    int purchaseLimit = 0;  ///< 0: any number

    FIELDS(EventShopItemRecord, id, eventId, eventShopId, itemId, itemType, itemAmount, price, purchaseLimit)
};

class EventShopItemMaster : public Table<EventShopItemMaster, int, EventShopItemRecord>
{
public:
    static constexpr std::string_view FileName = "EventShopItemData";
    static Rows GetByEventId(int eventId) { return Where(&Record::eventId, eventId); }
};

class EventStageOrganizeConditionMaster : public OrganizeConditionTable<EventStageOrganizeConditionMaster>
{
public:
    static constexpr std::string_view FileName = "EventStageOrganizeConditionData";
};

// The game's server doesn't deliver these three yet.

struct EventQuestStoryChapterRecord : Period
{
    int id = 0;
    int eventId = 0;
    int chapterNumber = 0;
    std::string title, description, titleImage, numberImage, banner, stageBackground;

    FIELDS(EventQuestStoryChapterRecord, id, eventId, chapterNumber, title, description, titleImage, numberImage, banner,
           stageBackground, startDate, endDate)
};

class EventQuestStoryChapterMaster : public Table<EventQuestStoryChapterMaster, int, EventQuestStoryChapterRecord>
{
public:
    static constexpr std::string_view FileName = "EventQuestStoryChapterData";
    static Rows GetByEventId(int eventId) { return Where(&Record::eventId, eventId); }
};

struct EventLoginBonusRecord : Period
{
    int id = 0;
    int eventId = 0;
    int totalDays = 0;
    std::string title, description;
    int illustrationSetId = 0;
    int guardId = 0;

    FIELDS(EventLoginBonusRecord, id, eventId, totalDays, title, description, illustrationSetId, guardId, startDate, endDate)
};

class EventLoginBonusMaster : public Table<EventLoginBonusMaster, int, EventLoginBonusRecord>
{
public:
    static constexpr std::string_view FileName = "EventLoginBonusData";
};

struct EventLoginBonusRewardsRecord
{
    int id = 0;
    int eventLoginBonusId = 0;
    int dayNumber = 0;
    int itemId = 0;
    ItemContainerType itemType{};
    int amount = 0;

    FIELDS(EventLoginBonusRewardsRecord, id, eventLoginBonusId, dayNumber, itemId, itemType, amount)
};

class EventLoginBonusRewardsMaster : public Table<EventLoginBonusRewardsMaster, int, EventLoginBonusRewardsRecord>
{
public:
    static constexpr std::string_view FileName = "EventLoginBonusRewardsData";
};

}
