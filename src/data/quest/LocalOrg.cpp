#include "data/quest/LocalOrg.h"

#include "data/quest/OrganizeInfo.h"
#include "data/runtime/RuntimeData.h"

namespace ziz {

namespace {

using data::rt::Unit;

template <class View>
int64_t IdOf(std::shared_ptr<View> const& view)
{
    return view ? view->Id() : 0;
}

int64_t WeaponOf(int64_t zurId)
{
    auto const zur = RuntimeData::Instance()->GetZur(zurId);
    return zur ? zur->UserWeaponId() : 0;
}

/// Null if no place has it.
LocalOrg* Find(LocalOrgs& places, int64_t LocalOrg::*id, int64_t wanted)
{
    auto const found = std::ranges::find(places, wanted, id);
    return found == places.end() ? nullptr : &*found;
}

/// Who stands there already leaves; who serves in another place changes with whom he replaces. What belongs to them goes along.
void Change(LocalOrgs& places, LocalOrg& chosen, int64_t LocalOrg::*id, int64_t LocalOrg::*belonging, int64_t wanted)
{
    if (chosen.*id == wanted)
    {
        chosen.*id = chosen.*belonging = 0;
        return;
    }
    if (auto* former = Find(places, id, wanted))
    {
        former->*id = chosen.*id;
        std::swap(former->*belonging, chosen.*belonging);
    }
    chosen.*id = wanted;
}

/// As it will be with this weapon.
std::shared_ptr<data::rt::ZUR> Armed(std::shared_ptr<data::rt::ZUR> const& zur, int64_t weaponId)
{
    if (!zur || zur->UserWeaponId() == weaponId)
        return zur;
    auto const record = std::make_shared<UserZur>(*zur->UserData());
    record->userWeaponId = weaponId;
    auto armed = std::make_shared<data::rt::ZUR>();
    armed->Init(record);
    return armed;
}

void PutPilot(LocalOrgs& places, LocalOrg& chosen, int64_t id)
{
    Change(places, chosen, &LocalOrg::characterId, &LocalOrg::supportId, id);
    auto const& runtime = *RuntimeData::Instance();
    auto const pilot = runtime.GetCharacter(chosen.characterId), support = runtime.GetCharacter(chosen.supportId);
    if (!pilot || !support || support->Id() == id || support->MasterRow().attribute != pilot->MasterRow().attribute)
        chosen.supportId = 0;
}

void PutSupport(LocalOrgs& places, LocalOrg& chosen, int64_t id)
{
    bool const isLeaving = chosen.supportId == id;
    if (auto* former = Find(places, &LocalOrg::supportId, id))
        former->supportId = 0;
    if (auto* led = Find(places, &LocalOrg::characterId, id))
        led->characterId = led->supportId = 0;
    chosen.supportId = isLeaving ? 0 : id;
}

void PutZur(LocalOrgs& places, LocalOrg& chosen, int64_t id)
{
    Change(places, chosen, &LocalOrg::zurId, &LocalOrg::weaponId, id);
    chosen.weaponId = WeaponOf(chosen.zurId);
}

}

int64_t& LocalOrg::Held(OrganizeItem item)
{
    static constexpr int64_t LocalOrg::*ids[] = {&LocalOrg::characterId, &LocalOrg::supportId, &LocalOrg::zurId, &LocalOrg::weaponId};
    return this->*ids[size_t(item)];
}

LocalOrgs SavedSquad(int groupNumber) { return LocalOrgsOf(data::rt::OrganizeInfo::GetSquad(groupNumber)); }

LocalOrg LocalOrgOf(Unit const& unit)
{
    return {.characterId = IdOf(unit.character),
            .supportId = IdOf(unit.supportCharacter),
            .zurId = IdOf(unit.zur),
            .weaponId = unit.zur ? unit.zur->UserWeaponId() : 0,
            .isMercenary = unit.isLending};
}

LocalOrgs LocalOrgsOf(data::rt::Squad const& units)
{
    LocalOrgs places;
    std::ranges::transform(units, places.begin(), LocalOrgOf);
    return places;
}

data::rt::Squad UnitsOf(LocalOrgs const& places)
{
    auto const& runtime = *RuntimeData::Instance();
    data::rt::Squad units;
    std::ranges::transform(places, units.begin(), [&](LocalOrg const& place) {
        return Unit{.character = runtime.GetCharacter(place.characterId),
                    .supportCharacter = runtime.GetCharacter(place.supportId),
                    .zur = Armed(runtime.GetZur(place.zurId), place.weaponId),
                    .staminaRate = place.isMercenary ? runtime.userStatus.FollowStaminaRate() : 1,
                    .isLending = place.isMercenary};
    });
    return units;
}

void Borrow(LocalOrgs& places, int place, Unit const& lent)
{
    for (auto& each : places)
        if (each.isMercenary)
            each = {};
    places.at(size_t(place)) = LocalOrgOf(lent);
}

void Put(LocalOrgs& places, int place, OrganizeItem item, int64_t id)
{
    auto& chosen = places.at(size_t(place));
    if (chosen.isMercenary)
        chosen = {};
    if (item == OrganizeItem::Character)
        PutPilot(places, chosen, id);
    else if (item == OrganizeItem::Support)
        PutSupport(places, chosen, id);
    else if (item == OrganizeItem::ZUR)
        PutZur(places, chosen, id);
}

bool SupportsAnother(LocalOrgs const& places, int place, int64_t characterId)
{
    for (int other = 0; other < int(places.size()); ++other)
        if (characterId != 0 && other != place && places[size_t(other)].supportId == characterId)
            return true;
    return false;
}

void ExchangeUnit(LocalOrgs& places, int one, int other)
{
    std::swap(places.at(size_t(one)), places.at(size_t(other)));
}

void ExchangeZurWeapon(LocalOrgs& places, int one, int other)
{
    auto &first = places.at(size_t(one)), &second = places.at(size_t(other));
    if (first.isMercenary || second.isMercenary)
        return ExchangeUnit(places, one, other);
    std::swap(first.zurId, second.zurId);
    std::swap(first.weaponId, second.weaponId);
}

void Refresh(LocalOrgs& places)
{
    for (auto& place : places)
    {
        if (place.isMercenary)
            continue;
        if (!RuntimeData::Instance()->GetZur(place.zurId))
            place.zurId = 0;
        place.weaponId = WeaponOf(place.zurId);
    }
}

}
