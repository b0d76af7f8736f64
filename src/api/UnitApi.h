// Pilots, ZURs, weapons and squads. The player's records are up to date when an operation returns.
#pragma once

#include "api/RecordsApi.h"
#include "api/UnitRecords.h"
#include "data/quest/LocalOrg.h"

namespace ziz {

class UnitApi : public virtual RecordsApi
{
public:
    /// NotEnoughMoney or NotEnoughItem, before anything is sent, if the player can't pay. The same holds for all that costs something.
    Task<Result> CharacterSkillStrengthen(int64_t userCharacterId, CharacterSkillKind skill);
    Task<Result> ZurSkillStrengthen(int64_t userZurId, ZurSkillKind skill);

    /// `ownFragments` are those of this unit, `generalFragments` those that stand in for any.
    Task<Result> CharacterExceedlimit(int64_t userCharacterId, int nextStage, int ownFragments, int generalFragments);
    Task<Result> ZurExceedlimit(int64_t userZurId, int nextStage, int ownFragments, int generalFragments);
    Task<Result> CharacterExpCharge(int64_t userCharacterId, std::vector<ChargeExpItemRequest> items);

    /// Whether they still show that they are new. Nobody waits for it.
    Task<Result> CharacterUpdateNew(std::vector<int64_t> userCharacterIds, bool isNew);
    Task<Result> ZurUpdateNew(std::vector<int64_t> userZurIds, bool isNew);
    /// The player has seen them.
    Task<Result> CharacterClearFlags(std::vector<int64_t> userCharacterIds) { return CharacterUpdateNew(std::move(userCharacterIds), false); }
    Task<Result> ZurClearFlags(std::vector<int64_t> userZurIds) { return ZurUpdateNew(std::move(userZurIds), false); }
    Task<Result> WeaponClearFlags();

    /// Counts at once; the server hears of all of them together, by the second.
    void CharacterChangeSkin(int64_t userCharacterId, int skinId);
    void CharacterChangeSkin(int characterId, int skinId);
    Task<Result> CharacterKickUpdate();

    Task<Result> WeaponLocked(int64_t userWeaponId, bool isLocked);
    /// Counts at once; the server hears of all of them together, by the second.
    void ZurLocked(int64_t userZurId, bool isLocked);
    Task<Result> ZurLockedSend();

    /// Takes the weapon from whoever carries it. 0 takes the ZUR's own off.
    Task<Result> ZurSetWeapon(int64_t userZurId, int64_t userWeaponId);
    /// The same on this device alone.
    void ZurSetWeaponHere(int64_t userZurId, int64_t userWeaponId);
    /// They go back to the armoury, whoever carries them.
    Task<Result> TakeOffWeapons(std::vector<int64_t> userWeaponIds);

    /// Draws new properties; `Confirm` takes them or leaves the old ones. Until then they wait: without a dice code there are none.
    Task<Reply<RANDOM_REROLL_RES>> ZurWaitingTraits(int64_t userZurId);
    Task<Reply<RANDOM_REROLL_RES>> ZurReroll(int64_t userZurId, int ownFragments, int generalFragments);
    Task<Result> ZurRerollConfirm(std::string diceCode, bool takes);
    Task<Reply<RANDOM_REROLL_RES>> WeaponReroll(int64_t userWeaponId);
    Task<Result> WeaponRerollConfirm(std::string diceCode, bool takes);

    /// From fragments, and into them.
    Task<Result> ZurAssembly(int itemId);
    Task<Reply<ZUR_DISASSEMBLY_RES>> ZurDisassembly(std::vector<int64_t> userZurIds);
    Task<Reply<ZURPARTS_EXCHANGE_RES>> ZURPartsExchange(std::vector<ZurPart> fragments);

    Task<Reply<RECYCLE_RES>> RecycleParts(std::vector<SRecycleParts> items);
    Task<Reply<RECYCLE_RES>> RecycleWeapon(std::vector<int64_t> userWeaponIds);

    /// A new player's first squad, led by the first or the second of his pilots.
    Task<Reply<APP_SETUP_RES>> AppSetup(int pattern);

    /// Of a pilot or ZUR that has two places the later one counts. The place of a borrowed unit keeps the player's own on the server.
    Task<Result> OrganizeSaveGroup(int groupNumber, LocalOrgs places, bool isMutualFollow = false);
    /// Its pilot stays, and so does a unit that is borrowed for the squad.
    Task<Result> OrganizeLeaveGroup(int groupNumber, int64_t userZurId);

private:
    Task<Result> Change(std::string path, auto request, unsigned flags = BringsChanges);

    std::map<int64_t, bool> unsentLocks;
    std::map<int64_t, int> unsentSkins;
};

}
