#include "api/UnitApi.h"

#include "data/quest/NextSortie.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"

namespace ziz {

namespace {

using data::rt::ExceedLimitCost;

constexpr auto NoMoney = "資金が不足しています。", NoItems = "アイテムが不足しています。", IsHighest = "すでに限界突破の上限です。";

Result CheckMoney(int64_t money)
{
    return RuntimeData::Instance()->userStatus.Money() >= money ? Result() : Result::Refused(ResultCode::NotEnoughMoney, NoMoney);
}

/// `cost` is null at the highest level.
Result CheckStrengthen(Master::SkillStrengthenRecord const* cost)
{
    if (!cost)
        return Result::Refused(ResultCode::Fatal, "the skill is at its highest level");
    auto const& items = RuntimeData::Instance()->itemData;
    bool const hasItems = items.Has(cost->itemId_1, cost->itemAmount_1) && items.Has(cost->itemId_2, cost->itemAmount_2) &&
                          items.Has(cost->itemId_3, cost->itemAmount_3) && items.Has(cost->itemId_4, cost->itemAmount_4);
    return hasItems ? CheckMoney(cost->money) : Result::Refused(ResultCode::NotEnoughItem, NoItems);
}

/// Of the unit's own fragments those count that the player has chosen.
Result CheckLimitBreak(ExceedLimitCost const& cost, int stage, int highestStage, std::function<bool(Master::ItemRecord const&)> isOwnFragment, int chosenFragments)
{
    if (stage >= highestStage)
        return Result::Refused(ResultCode::Fatal, IsHighest);
    for (auto const& [itemId, amount] : cost.items)
    {
        auto const item = RuntimeData::Instance()->itemData.GetItem(itemId);
        if (item && (isOwnFragment(*item->MasterData()) ? chosenFragments : item->amount()) < amount)
            return Result::Refused(ResultCode::NotEnoughItem, NoItems);
    }
    return CheckMoney(cost.money);
}

/// The player's own unit that a borrowed one drove out of `unitNumber`. If it serves elsewhere now, the unit that this drove out.
UserOrganize DrivenOut(Records<UserOrganize> const& squad, int unitNumber, LocalOrgs const& places)
{
    auto const isFree = [&](auto const& own) {
        return own->isValid() && std::ranges::none_of(places, [&](LocalOrg const& taken) {
            return taken.characterId == own->userCharacterId || taken.supportId == own->userCharacterId || taken.zurId == own->userZurId;
        });
    };
    auto const there = std::ranges::find(squad, unitNumber, &UserOrganize::unitNumber);
    auto const found = there == squad.end() || !(*there)->isValid() || isFree(*there) ? there : std::ranges::find_if(squad, isFree);
    return found == squad.end() ? UserOrganize() : **found;
}

/// Which place of a squad a borrowed unit had until now; 0 for none.
int LentUnitNumber(int groupNumber)
{
    auto const& unit = NextSortie::Lent();
    return unit.groupNumber == groupNumber ? unit.unitNumber : 0;
}

/// Later places keep what an earlier one has too.
void DropDuplicates(std::vector<UpdateOrganizeRequest>& places)
{
    for (auto& place : places)
    {
        bool const isDouble = std::ranges::any_of(places, [&](auto const& other) {
            return other.id != place.id && ((place.userCharacterId != 0 && other.userCharacterId == place.userCharacterId) ||
                                            (place.userZurId != 0 && other.userZurId == place.userZurId));
        });
        if (isDouble)
            place.userCharacterId = place.supportUserCharacterId = place.userZurId = 0;
    }
}

/// What the lessons had hidden, the server may have had all along: then it tells of no change.
void ShowSaved(UserData& user, ZUR_UPDATE_REQ const& weapons, ORGANIZE_UPDATE_REQ const& squad)
{
    ChangedRecords saved;
    for (auto const& change : weapons.zur)
        if (auto const zur = user.userZurData.getById(change.id))
        {
            auto armed = std::make_shared<UserZur>(*zur);
            armed->userWeaponId = change.userWeaponId.value_or(0);
            saved.userZurData.push_back(std::move(armed));
        }
    for (auto const& place : squad.organize)
        saved.userOrganizeData.push_back(std::make_shared<UserOrganize>(UserOrganize{
            .id = place.id, .userId = user.userStatus->id, .organizeNumber = place.organizeNumber, .unitNumber = place.unitNumber,
            .userCharacterId = place.userCharacterId, .supportUserCharacterId = place.supportUserCharacterId, .userZurId = place.userZurId}));
    MergeReply(user, saved, Lists::Changed);
}

}

Task<Result> UnitApi::Change(std::string path, auto request, unsigned flags)
{
    auto reply = co_await Send<ChangedRecords>(std::move(path), std::move(request), flags);
    co_return reply.result;
}

Task<Result> UnitApi::CharacterSkillStrengthen(int64_t userCharacterId, CharacterSkillKind skill)
{
    auto const pilot = RuntimeData::Instance()->GetCharacter(userCharacterId);
    if (!pilot || !pilot->isValid())
        co_return Result::Refused(ResultCode::Fatal);
    auto const& user = *pilot->UserData();
    auto const costOf = [](auto const* row, int level) { return row ? row->GetStrengthen(level) : nullptr; };
    auto const* cost = skill == CharacterSkillKind::CharacterSkill ? costOf(pilot->characterSkill(), user.characterSkillLv)
                       : skill == CharacterSkillKind::PassiveSkill ? costOf(pilot->passiveSkill(), user.passiveSkillLv)
                                                                   : costOf(pilot->exPassiveSkill(), user.exPassiveSkillLv);
    if (auto refused = CheckStrengthen(cost); !refused)
        co_return refused;
    CHARACTER_STRENGTHEN_REQ request{userCharacterId, skill};
    co_return co_await Change("character/skillUp", request);
}

Task<Result> UnitApi::ZurSkillStrengthen(int64_t userZurId, ZurSkillKind skill)
{
    auto const zur = RuntimeData::Instance()->GetZur(userZurId);
    if (!zur || !zur->isValid())
        co_return Result::Refused(ResultCode::Fatal);
    auto const& user = *zur->UserData();
    auto const costOf = [](auto const* row, int level) { return row ? row->GetStrengthen(level) : nullptr; };
    auto const* cost = skill == ZurSkillKind::ZurSkill         ? costOf(zur->ZurSkill(), user.zurSkillLv)
                       : skill == ZurSkillKind::PassiveSkill_1 ? costOf(zur->passiveSkill_1(), user.passiveSkillLv_1)
                                                               : costOf(zur->passiveSkill_2(), user.passiveSkillLv_2);
    if (auto refused = CheckStrengthen(cost); !refused)
        co_return refused;
    ZUR_SKILLUP_REQ request{userZurId, skill};
    co_return co_await Change("zur/skillUp", request);
}

Task<Result> UnitApi::CharacterExceedlimit(int64_t userCharacterId, int nextStage, int ownFragments, int generalFragments)
{
    auto const pilot = RuntimeData::Instance()->GetCharacter(userCharacterId);
    if (!pilot || !pilot->isValid())
        co_return Result::Refused(ResultCode::Fatal);
    auto const isOwn = [&](Master::ItemRecord const& item) {
        return item.itemKind == ItemKind::CharacterExceedLimit && item.param_1 == pilot->CharacterId();
    };
    auto refused = CheckLimitBreak(pilot->calcTotalNeeded(pilot->ExceedLimitStage(), nextStage), pilot->ExceedLimitStage(),
                                   pilot->exceedLimitStageMax(), isOwn, ownFragments + generalFragments);
    if (!refused)
        co_return refused;
    CHARACTER_EXCEEDLIMIT_REQ request{userCharacterId, nextStage, ownFragments, generalFragments};
    co_return co_await Change("character/exceedLimit", request);
}

Task<Result> UnitApi::ZurExceedlimit(int64_t userZurId, int nextStage, int ownFragments, int generalFragments)
{
    auto const zur = RuntimeData::Instance()->GetZur(userZurId);
    if (!zur || !zur->isValid())
        co_return Result::Refused(ResultCode::Fatal);
    auto const isOwn = [](Master::ItemRecord const& item) { return item.itemKind == ItemKind::Fragment; };
    auto refused = CheckLimitBreak(zur->calcTotalNeeded(zur->ExceedLimitStage(), nextStage), zur->ExceedLimitStage(),
                                   zur->MasterRow().exceedLimitStageMax(), isOwn, ownFragments + generalFragments);
    if (!refused)
        co_return refused;
    ZUR_EXCEEDLIMIT_REQ request{userZurId, nextStage, ownFragments, generalFragments};
    co_return co_await Change("zur/exceedLimit", request);
}

Task<Result> UnitApi::CharacterExpCharge(int64_t userCharacterId, std::vector<ChargeExpItemRequest> items)
{
    if (items.empty())
        co_return Result::Refused(ResultCode::NotEnoughItem);
    CHARACTER_EXP_CHARGE_REQ request{userCharacterId, std::move(items)};
    co_return co_await Change("character/exp/charge", request);
}

Task<Result> UnitApi::CharacterUpdateNew(std::vector<int64_t> userCharacterIds, bool isNew)
{
    CHARACTER_UPDATE_REQ request;
    for (int64_t id : userCharacterIds)
        if (auto const pilot = UserData::Instance()->userCharacterData.getById(id); pilot && std::exchange(pilot->isNew, isNew) != isNew)
            request.character.push_back({.id = pilot->id, .isNew = isNew});
    if (request.character.empty())
        co_return Result();
    co_return co_await Change("character/update", request);
}

void UnitApi::CharacterChangeSkin(int64_t userCharacterId, int skinId)
{
    auto const pilot = UserData::Instance()->userCharacterData.getById(userCharacterId);
    if (pilot && std::exchange(pilot->skinId, skinId) != skinId)
        unsentSkins[userCharacterId] = skinId;
}

void UnitApi::CharacterChangeSkin(int characterId, int skinId)
{
    if (auto const pilot = UserData::Instance()->userCharacterData.First(&data::user::UserCharacter::characterId, characterId))
        CharacterChangeSkin(pilot->id, skinId);
}

Task<Result> UnitApi::CharacterKickUpdate()
{
    CHARACTER_UPDATE_REQ request;
    for (auto const& [id, skinId] : std::exchange(unsentSkins, {}))
        request.character.push_back({.id = id, .skinId = skinId});
    if (request.character.empty())
        co_return Result();
    co_return co_await Change("character/update", request);
}

Task<Result> UnitApi::ZurUpdateNew(std::vector<int64_t> userZurIds, bool isNew)
{
    ZUR_UPDATE_REQ request;
    for (int64_t id : userZurIds)
        if (auto const zur = UserData::Instance()->userZurData.getById(id); zur && std::exchange(zur->isNew, isNew) != isNew)
            request.zur.push_back({.id = zur->id, .isNew = isNew});
    if (request.zur.empty())
        co_return Result();
    co_return co_await Change("zur/update", request);
}

Task<Result> UnitApi::WeaponClearFlags()
{
    WEAPON_UPDATE_REQ request;
    for (auto const& weapon : UserData::Instance()->userWeaponData.data)
        if (weapon->isNew)
        {
            weapon->isNew = false;
            request.weapon.push_back({.id = weapon->id, .isNew = false});
        }
    if (request.weapon.empty())
        co_return Result();
    co_return co_await Change("weapon/update", request);
}

Task<Result> UnitApi::WeaponLocked(int64_t userWeaponId, bool isLocked)
{
    WEAPON_UPDATE_REQ request;
    request.weapon = {{.id = userWeaponId, .isLocked = isLocked}};
    return Change("weapon/update", request);
}

void UnitApi::ZurLocked(int64_t userZurId, bool isLocked)
{
    auto const zur = UserData::Instance()->userZurData.getById(userZurId);
    if (!zur || zur->isLocked == isLocked)
        return;
    zur->isLocked = isLocked;
    if (!unsentLocks.erase(userZurId))  // the server still has the former state
        unsentLocks[userZurId] = isLocked;
}

Task<Result> UnitApi::ZurLockedSend()
{
    ZUR_UPDATE_REQ request;
    for (auto const& [id, isLocked] : std::exchange(unsentLocks, {}))
        request.zur.push_back({.id = id, .isLocked = isLocked});
    if (request.zur.empty())
        co_return Result();
    co_return co_await Change("zur/update", request);
}

Task<Result> UnitApi::ZurSetWeapon(int64_t userZurId, int64_t userWeaponId)
{
    ZUR_UPDATE_REQ request;
    if (userWeaponId != 0)
        for (auto const& carrier : UserData::Instance()->userZurData.Where(&UserZur::userWeaponId, userWeaponId))
            request.zur.push_back({.id = carrier->id, .userWeaponId = 0});
    request.zur.push_back({.id = userZurId, .userWeaponId = userWeaponId});
    auto result = co_await Change("zur/update", request);
    if (result && !TutorialManager::Instance().IsOrganized())
        ShowSaved(*UserData::Instance(), request, {});
    co_return result;
}

void UnitApi::ZurSetWeaponHere(int64_t userZurId, int64_t userWeaponId)
{
    auto& zurs = UserData::Instance()->userZurData;
    zurs.removeWeapons({&userWeaponId, 1});
    if (auto const zur = zurs.getById(userZurId))
        zur->userWeaponId = userWeaponId;
}

Task<Result> UnitApi::TakeOffWeapons(std::vector<int64_t> userWeaponIds)
{
    ZUR_UPDATE_REQ request;
    for (auto const& zur : UserData::Instance()->userZurData.data)
        if (std::ranges::count(userWeaponIds, zur->userWeaponId) > 0)
            request.zur.push_back({.id = zur->id, .userWeaponId = 0});
    return Change("zur/update", request);
}

Task<Reply<RANDOM_REROLL_RES>> UnitApi::ZurWaitingTraits(int64_t userZurId)
{
    return Send<RANDOM_REROLL_RES>("zur/random/waiting", ZUR_RANDOM_REROLL_REQ{userZurId, 0, 0}, BringsChanges);
}

Task<Reply<RANDOM_REROLL_RES>> UnitApi::ZurReroll(int64_t userZurId, int ownFragments, int generalFragments)
{
    auto const zur = RuntimeData::Instance()->GetZur(userZurId);
    if (!zur || ownFragments + generalFragments < zur->MasterRow().rerollItemAmount)
        co_return {Result::Refused(ResultCode::NotEnoughItem, NoItems), nullptr};
    ZUR_RANDOM_REROLL_REQ request{userZurId, ownFragments, generalFragments};
    co_return co_await Send<RANDOM_REROLL_RES>("zur/random/reRoll", request, BringsChanges);
}

Task<Result> UnitApi::ZurRerollConfirm(std::string diceCode, bool takes)
{
    return Change("zur/random/decide", RANDOM_DECIDE_REQ{std::move(diceCode), takes ? 1 : 2});
}

Task<Reply<RANDOM_REROLL_RES>> UnitApi::WeaponReroll(int64_t userWeaponId)
{
    return Send<RANDOM_REROLL_RES>("weapon/random/reRoll", WEAPON_RANDOM_REROLL_REQ{userWeaponId}, BringsChanges);
}

Task<Result> UnitApi::WeaponRerollConfirm(std::string diceCode, bool takes)
{
    return Change("weapon/random/decide", RANDOM_DECIDE_REQ{std::move(diceCode), takes ? 1 : 2});
}

Task<Result> UnitApi::ZurAssembly(int itemId)
{
    auto const* item = Master::ItemMaster::GetById(itemId);
    if (!item || item->itemKind != ItemKind::Fragment)
        co_return Result::Refused(ResultCode::Fatal, "アイテムが欠片ではない");
    ZUR_ASSEMBLY_REQ request{itemId};
    co_return co_await Change("zur/assemble", request);
}

Task<Reply<ZUR_DISASSEMBLY_RES>> UnitApi::ZurDisassembly(std::vector<int64_t> userZurIds)
{
    ZUR_DISASSEMBLY_REQ request{userZurIds};
    auto reply = co_await Send<ZUR_DISASSEMBLY_RES>("zur/disassemble", request, BringsChanges);
    if (reply)
        RuntimeData::Instance()->ZURRemove(userZurIds);
    co_return reply;
}

Task<Reply<ZURPARTS_EXCHANGE_RES>> UnitApi::ZURPartsExchange(std::vector<ZurPart> fragments)
{
    return Send<ZURPARTS_EXCHANGE_RES>("item/zurParts/exchange", ZURPARTS_EXCHANGE_REQ{std::move(fragments)}, BringsChanges);
}

Task<Reply<RECYCLE_RES>> UnitApi::RecycleParts(std::vector<SRecycleParts> items)
{
    return Send<RECYCLE_RES>("recycle/parts", RECYCLE_PARTS_REQ{std::move(items)}, BringsChanges);
}

Task<Reply<RECYCLE_RES>> UnitApi::RecycleWeapon(std::vector<int64_t> userWeaponIds)
{
    RECYCLE_WEAPON_REQ request{userWeaponIds};
    auto reply = co_await Send<RECYCLE_RES>("recycle/weapon", request, BringsChanges);
    if (reply)
        RuntimeData::Instance()->WeaponRemove(userWeaponIds);
    co_return reply;
}

Task<Reply<APP_SETUP_RES>> UnitApi::AppSetup(int pattern)
{
    APP_SETUP_REQ const request{pattern, TutorialManager::Instance().RequestTutorialStep(TutorialStep::AppSetup)};
    auto reply = co_await Send<APP_SETUP_RES>("app/setup", request, BringsChanges);
    if (reply)
        TutorialManager::Instance().Update(request.tutorialStep);
    co_return reply;
}

Task<Result> UnitApi::OrganizeSaveGroup(int groupNumber, LocalOrgs places, bool isMutualFollow)
{
    auto const& user = *UserData::Instance();
    auto& tutorial = TutorialManager::Instance();
    ZUR_UPDATE_REQ weapons;
    ORGANIZE_UPDATE_REQ squad;
    squad.tutorialStep = tutorial.RequestTutorialStep(TutorialStep::OrganizeAuto);
    int const formerLent = LentUnitNumber(groupNumber);
    int lent = 0;
    auto const records = user.userOrganizeData.Where(&UserOrganize::organizeNumber, groupNumber);
    for (auto const& record : records)
    {
        auto place = places[std::clamp(record->unitNumber, 1, data::rt::Group::Size) - 1];
        if (place.isMercenary)
        {
            lent = record->unitNumber;
            auto const own = DrivenOut(records, formerLent > 0 ? formerLent : lent, places);
            place = {.characterId = own.userCharacterId, .supportId = own.supportUserCharacterId, .zurId = own.userZurId};
        }
        else if (auto const zur = user.userZurData.getById(place.zurId); zur && zur->userWeaponId != place.weaponId)
            weapons.zur.push_back({.id = zur->id, .userWeaponId = place.weaponId});
        squad.organize.push_back({.id = record->id,
                                  .organizeNumber = groupNumber,
                                  .unitNumber = record->unitNumber,
                                  .userCharacterId = place.characterId,
                                  .supportUserCharacterId = place.supportId,
                                  .userZurId = place.zurId});
    }
    DropDuplicates(squad.organize);
    if (!weapons.zur.empty())
    {
        auto const armed = co_await Change("zur/update", weapons);
        if (!armed)
            weapons.zur.clear();  // the squad is saved all the same
    }
    auto result = co_await Change("organize/update", squad);
    if (!result)
        co_return result;
    if (!tutorial.IsOrganized())
        ShowSaved(*UserData::Instance(), weapons, squad);
    if (tutorial.Step() == TutorialStep::OrganizeDecide)
        tutorial.LocalNext();
    tutorial.Update(squad.tutorialStep);
    auto const sortie = NextSortie::Current();
    if (sortie && lent > 0)
        sortie->Borrow(groupNumber, lent, places[size_t(lent - 1)], isMutualFollow);
    else if (sortie && formerLent > 0)
        sortie->GiveBack();
    co_return result;
}

Task<Result> UnitApi::OrganizeLeaveGroup(int groupNumber, int64_t userZurId)
{
    ORGANIZE_UPDATE_REQ squad;
    for (auto const& place : UserData::Instance()->userOrganizeData.Where(&UserOrganize::organizeNumber, groupNumber))
        squad.organize.push_back({.id = place->id,
                                  .organizeNumber = groupNumber,
                                  .unitNumber = place->unitNumber,
                                  .userCharacterId = place->userCharacterId,
                                  .supportUserCharacterId = place->supportUserCharacterId,
                                  .userZurId = place->userZurId == userZurId ? 0 : place->userZurId});
    return Change("organize/update", squad);
}

}
