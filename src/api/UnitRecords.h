// What operations about pilots, ZURs, weapons and squads send and receive. The names are those of the protocol.
#pragma once

#include "api/ChangedRecords.h"

namespace ziz {

enum class CharacterSkillKind { CharacterSkill = 1, PassiveSkill, ExPassiveSkill };
enum class ZurSkillKind { ZurSkill = 1, PassiveSkill_1, PassiveSkill_2 };

/// A change says only what is to be different.
struct UpdateCharacter
{
    int64_t id = 0;
    std::optional<bool> isNew;
    std::optional<int> skinId;
    FIELDS(UpdateCharacter, id, isNew, skinId)
};

struct CHARACTER_UPDATE_REQ
{
    std::vector<UpdateCharacter> character;
    FIELDS(CHARACTER_UPDATE_REQ, character)
};

struct CHARACTER_STRENGTHEN_REQ
{
    int64_t userCharacterId = 0;
    CharacterSkillKind skillKind{};
    FIELDS(CHARACTER_STRENGTHEN_REQ, userCharacterId, skillKind)
};

/// So many of the pilot's own fragments, and of those for any pilot.
struct CHARACTER_EXCEEDLIMIT_REQ
{
    int64_t userCharacterId = 0;
    int64_t nextStage = 0;
    int characterPartsAmount = 0, exceedLimitPartsAmount = 0;
    FIELDS(CHARACTER_EXCEEDLIMIT_REQ, userCharacterId, nextStage, characterPartsAmount, exceedLimitPartsAmount)
};

struct ChargeExpItemRequest
{
    int itemId = 0;
    int amount = 0;
    FIELDS(ChargeExpItemRequest, itemId, amount)
};

struct CHARACTER_EXP_CHARGE_REQ
{
    int64_t userCharacterId = 0;
    std::vector<ChargeExpItemRequest> items;
    FIELDS(CHARACTER_EXP_CHARGE_REQ, userCharacterId, items)
};

struct UpdateOrganizeRequest
{
    int64_t id = 0;
    int organizeNumber = 0, unitNumber = 0;
    int64_t userCharacterId = 0, supportUserCharacterId = 0, userZurId = 0;
    FIELDS(UpdateOrganizeRequest, id, organizeNumber, unitNumber, userCharacterId, supportUserCharacterId, userZurId)
};

/// Who leads the first squad of a new player: the first of his pilots, or the second.
struct APP_SETUP_REQ
{
    int pattern = 1;
    int tutorialStep = 0;
    FIELDS(APP_SETUP_REQ, pattern, tutorialStep)
};

/// With whom he begins.
struct APP_SETUP_RES : ChangedRecords
{
    std::vector<Goods> acquiredItem;
    FIELDS_AFTER(ChangedRecords, APP_SETUP_RES, acquiredItem)
};

struct ORGANIZE_UPDATE_REQ
{
    std::vector<UpdateOrganizeRequest> organize;
    int tutorialStep = 0;
    FIELDS(ORGANIZE_UPDATE_REQ, organize, tutorialStep)
};

struct SRecycleParts
{
    int id = 0;
    int quantity = 0;
    FIELDS(SRecycleParts, id, quantity)
};

struct RECYCLE_PARTS_REQ
{
    std::vector<SRecycleParts> recyclePart;
    FIELDS(RECYCLE_PARTS_REQ, recyclePart)
};

struct RECYCLE_WEAPON_REQ
{
    std::vector<int64_t> recycleWeaponId;
    FIELDS(RECYCLE_WEAPON_REQ, recycleWeaponId)
};

struct RECYCLE_RES : ChangedRecords
{
    int recyclePoint = 0;  ///< what the player has now
    int givenPoint = 0;
    FIELDS_AFTER(ChangedRecords, RECYCLE_RES, recyclePoint, givenPoint)
};

struct UpdateZur
{
    int64_t id = 0;
    std::optional<bool> isNew, isLocked;
    std::optional<int64_t> userWeaponId;  ///< 0 takes the weapon off
    FIELDS(UpdateZur, id, isNew, isLocked, userWeaponId)
};

struct ZUR_UPDATE_REQ
{
    std::vector<UpdateZur> zur;
    FIELDS(ZUR_UPDATE_REQ, zur)
};

struct ZUR_RANDOM_REROLL_REQ
{
    int64_t userZurId = 0;
    int zurPartsAmount = 0, reRollPartsAmount = 0;
    FIELDS(ZUR_RANDOM_REROLL_REQ, userZurId, zurPartsAmount, reRollPartsAmount)
};

struct WEAPON_RANDOM_REROLL_REQ
{
    int64_t userWeaponId = 0;
    FIELDS(WEAPON_RANDOM_REROLL_REQ, userWeaponId)
};

/// What was drawn. The player decides whether he takes it.
struct RANDOM_REROLL_RES : ChangedRecords
{
    std::string diceCode;
    int randomPropertyId1 = 0, randomPropertyValue1 = 0, randomPropertyId2 = 0, randomPropertyValue2 = 0, randomPropertyId3 = 0,
        randomPropertyValue3 = 0;
    FIELDS_AFTER(ChangedRecords, RANDOM_REROLL_RES, diceCode, randomPropertyId1, randomPropertyValue1, randomPropertyId2,
                 randomPropertyValue2, randomPropertyId3, randomPropertyValue3)
};

struct RANDOM_DECIDE_REQ
{
    std::string diceCode;
    int action = 0;  ///< 1 takes the new properties, 2 keeps the old ones
    FIELDS(RANDOM_DECIDE_REQ, diceCode, action)
};

struct ZUR_DISASSEMBLY_REQ
{
    std::vector<int64_t> userZurId;
    FIELDS(ZUR_DISASSEMBLY_REQ, userZurId)
};

struct ZurPart
{
    int64_t itemId = 0;
    int amount = 0;
    FIELDS(ZurPart, itemId, amount)
};

struct ZUR_DISASSEMBLY_RES : ChangedRecords
{
    std::vector<ZurPart> part;
    bool box = false;  ///< some went to the present box
    FIELDS_AFTER(ChangedRecords, ZUR_DISASSEMBLY_RES, part, box)
};

struct ZUR_ASSEMBLY_REQ
{
    int itemId = 0;
    FIELDS(ZUR_ASSEMBLY_REQ, itemId)
};

struct ZUR_EXCEEDLIMIT_REQ
{
    int64_t userZurId = 0;
    int nextStage = 0;
    int zurPartsAmount = 0, exceedLimitPartsAmount = 0;
    FIELDS(ZUR_EXCEEDLIMIT_REQ, userZurId, nextStage, zurPartsAmount, exceedLimitPartsAmount)
};

struct ZUR_SKILLUP_REQ
{
    int64_t userZurId = 0;
    ZurSkillKind skillKind{};
    FIELDS(ZUR_SKILLUP_REQ, userZurId, skillKind)
};

struct ZURPARTS_EXCHANGE_REQ
{
    std::vector<ZurPart> exchangeZurParts;
    FIELDS(ZURPARTS_EXCHANGE_REQ, exchangeZurParts)
};

struct ZURPARTS_EXCHANGE_RES : ChangedRecords
{
    std::vector<Goods> exchangedItems;
    FIELDS_AFTER(ChangedRecords, ZURPARTS_EXCHANGE_RES, exchangedItems)
};

struct UpdateWeapon
{
    int64_t id = 0;
    std::optional<bool> isNew, isLocked;
    FIELDS(UpdateWeapon, id, isNew, isLocked)
};

struct WEAPON_UPDATE_REQ
{
    std::vector<UpdateWeapon> weapon;
    FIELDS(WEAPON_UPDATE_REQ, weapon)
};

}
