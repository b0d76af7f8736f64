// Draws of pilots and ZURs by chance.
#pragma once

#include "master/Enums.h"
#include "master/Period.h"
#include "master/Table.h"

namespace ziz {

ENUM(GachaType, Normal, SR, SSR)
ENUM(GachaBillingType, Free, Dia, DiaPaid, Ticket, PickupTicket, ZUR, StepUpTerminate)
ENUM(GachaItemType, CharacterGacha = 1, ZurGacha)

}

namespace ziz::Master {

struct GachaRecord : Period
{
    int id = 0;
    int priority = 0;  ///< the highest comes first
    GachaType gachaType{};
    GachaBillingType billingType{};
    GachaItemType gachaItemType{};
    int stepUpId = 0;
    int stepUpCount = 0;
    int specialTicketId = 0;  ///< goes before `ticketId`
    int rarityTableId = 0;
    std::string title;
    std::string description;
    int imageId = 0;
    std::string informationUrl;
    int ignoreEndDate = 0;  ///< 1: it never ends
    int limitedRegistrationDuration = 0;  ///< seconds from the player's registration; 0: `endDate` counts
    int ticketId = 0;   ///< see `Ticket`
    int drawLimit = 0;  ///< 0: any number
    int price = 0;
    int pickupCharacter_0 = 0, pickupCharacter_1 = 0, pickupCharacter_2 = 0, pickupCharacter_3 = 0, pickupCharacter_4 = 0;
    int pickupCharacterBonus_0 = 0, pickupCharacterBonus_1 = 0, pickupCharacterBonus_2 = 0, pickupCharacterBonus_3 = 0,
        pickupCharacterBonus_4 = 0;

    /// What a `Ticket` gacha costs; 0: the ticket for any one draw.
    int Ticket() const { return specialTicketId > 0 ? specialTicketId : ticketId; }

    /// Whether some pilots are likelier than others.
    bool IsPickup() const
    {
        return std::max({pickupCharacter_0, pickupCharacter_1, pickupCharacter_2, pickupCharacter_3, pickupCharacter_4}) > 0;
    }

    FIELDS(GachaRecord, id, priority, gachaType, billingType, gachaItemType, stepUpId, stepUpCount, specialTicketId, rarityTableId,
           title, description, imageId, informationUrl, startDate, endDate, ignoreEndDate, limitedRegistrationDuration, ticketId,
           drawLimit, price, pickupCharacter_0, pickupCharacter_1, pickupCharacter_2, pickupCharacter_3, pickupCharacter_4,
           pickupCharacterBonus_0, pickupCharacterBonus_1, pickupCharacterBonus_2, pickupCharacterBonus_3, pickupCharacterBonus_4)
};

class GachaMaster : public Table<GachaMaster, int, GachaRecord>
{
public:
    static constexpr std::string_view FileName = "GachaData";
};

/// One thing that may be drawn.
struct GachaLineupRecord
{
    int id = 0;
    int gachaId = 0;
    int characterId = 0, zurId = 0, weaponId = 0;

    /// Of the pilot, else of the ZUR.
    Rarity rarity() const;
    std::string name() const;

    FIELDS(GachaLineupRecord, id, gachaId, characterId, zurId, weaponId)
};

class GachaLineupMaster : public Table<GachaLineupMaster, int, GachaLineupRecord>
{
public:
    static constexpr std::string_view FileName = "GachaLineupData";
    static Rows GetByGachaId(int gachaId) { return Where(&Record::gachaId, gachaId); }
};

/// Chances by rarity, those of picked-up units apart.
struct GachaProbabilityRecord
{
    int id = 0;
    float sSRPickupRarity = 0, sSRRarity = 0, sRPickupRarity = 0, sRRarity = 0, rPickupRarity = 0, rRarity = 0, nPickupRarity = 0,
          nRarity = 0;
    FIELDS(GachaProbabilityRecord, id, sSRPickupRarity, sSRRarity, sRPickupRarity, sRRarity, rPickupRarity, rRarity, nPickupRarity,
           nRarity)
};

class GachaProbabilityMaster : public Table<GachaProbabilityMaster, int, GachaProbabilityRecord>
{
public:
    static constexpr std::string_view FileName = "GachaProbabilityData";
};

/// What the points of a gacha buy.
struct GachaExchangeItemsRecord
{
    int id = 0;
    int gachaId = 0;
    int characterId = 0, zurId = 0, itemId = 0;
    int price = 0;
    int quantity = 0;
    int exchangelimit = 0;
    FIELDS(GachaExchangeItemsRecord, id, gachaId, characterId, zurId, itemId, price, quantity, exchangelimit)
};

class GachaExchangeItemsMaster : public Table<GachaExchangeItemsMaster, int, GachaExchangeItemsRecord>
{
public:
    static constexpr std::string_view FileName = "GachaExchangeItemsData";
    static Rows GetByGachaId(int gachaId) { return Where(&Record::gachaId, gachaId); }
};

struct GachaBannerRecord
{
    int id = 0;
    int order = 0;  ///< the highest is shown
    std::string resourcePath;
    DateTime startAt, endAt, displayEndDate;

    bool IsActive(DateTime now) const { return startAt <= now && now < endAt && !resourcePath.empty(); }

    FIELDS(GachaBannerRecord, id, order, resourcePath, startAt, endAt, displayEndDate)
};

class GachaBannerMaster : public Table<GachaBannerMaster, int, GachaBannerRecord>
{
public:
    static constexpr std::string_view FileName = "GachaBannerData";
};

}
