#include "api/DebugApi.h"

#include "api/ChangedRecords.h"
#include "utility/Random.h"

namespace ziz {

namespace {

/// The last one that the player got; 0 if he has none.
template <class Table, class Member>
int64_t LatestOf(Table const& table, Member member, int masterId)
{
    auto const owned = table.Where(member, masterId);
    return owned.empty() ? 0 : owned.back()->id;
}

int64_t PilotOf(int id) { return LatestOf(UserData::Instance()->userCharacterData, &UserCharacter::characterId, id); }
int64_t ZurOf(int id) { return LatestOf(UserData::Instance()->userZurData, &UserZur::zurId, id); }
int64_t WeaponOf(int id) { return LatestOf(UserData::Instance()->userWeaponData, &UserWeapon::weaponId, id); }

}

Task<Result> DebugApi::DebugSetup(DEBUG_SETUP_REQ request)
{
    auto reply = co_await Send<ChangedRecords>("debug/setup", std::move(request), BringsChanges);
    co_return reply.result;
}

Task<Result> DebugApi::DebugMailSend(DEBUG_MAIL_SEND_REQ request)
{
    auto reply = co_await Send<ChangedRecords>("debug/mail/send", std::move(request), BringsChanges);
    co_return reply.result;
}

Task<Reply<APP_SETUP_RES>> DebugApi::DebugServerSetup() { return AppSetup(RandomUtility::RandomInRange(1, 2)); }

Task<Result> DebugApi::DebugServerSetup2(int pattern)
{
    constexpr int mightyZur = 9999991, itsWeapon = 2001;
    int const leader = pattern == 2 ? 2001 : 1001, machine = pattern == 2 ? 3000 : 1000;
    DEBUG_SETUP_REQ wanted;
    wanted.zurId = {mightyZur};
    wanted.weaponId = {itsWeapon};
    if (PilotOf(leader) == 0)
        wanted.characterId = {leader};
    if (ZurOf(machine) == 0)
        wanted.zurId.push_back(machine);
    auto result = co_await DebugSetup(std::move(wanted));
    if (result)
        result = co_await ZurSetWeapon(ZurOf(mightyZur), WeaponOf(itsWeapon));
    if (!result)
        co_return result;

    auto squad = SavedSquad(1);
    for (auto const& [item, id] : {std::pair(OrganizeItem::Character, PilotOf(leader)), {OrganizeItem::ZUR, ZurOf(machine)}})
        if (squad[0].Held(item) != id)
            Put(squad, 0, item, id);
    squad[0].supportId = 0;
    co_return co_await OrganizeSaveGroup(1, squad);
}

}
