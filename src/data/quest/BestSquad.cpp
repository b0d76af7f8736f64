#include "data/quest/BestSquad.h"

#include "data/quest/ExpeditionTeam.h"
#include "data/runtime/RuntimeData.h"

namespace data::rt {

namespace {

template <class View>
using Views = std::vector<std::shared_ptr<View>>;

WeaponMajorKind FightsBy(ZUR const& zur)
{
    return OrDefault(Master::WeaponKindMaster::GetById(zur.MasterRow().weaponKind)).majorKind;
}

/// Best first.
Views<ZUR> ZursThatFightBy(WeaponMajorKind kind, std::set<int64_t> const& taken)
{
    Views<ZUR> found;
    for (auto const& zur : RuntimeData::Instance()->zurs)
        if (!taken.contains(zur->Id()) && FightsBy(*zur) == kind)
            found.push_back(zur);
    std::ranges::stable_sort(found, std::ranges::greater(), [](auto const& zur) {
        return std::tuple(zur->MasterRow().rarity, zur->ExceedLimitStage(), zur->Durable(), zur->ZurId());
    });
    return found;
}

Views<ZUR> BestZurs(std::set<int64_t> const& taken)
{
    constexpr size_t half = Group::Size / 2;
    auto melee = ZursThatFightBy(WeaponMajorKind::Melee, taken), ranged = ZursThatFightBy(WeaponMajorKind::Ranged, taken);
    size_t const meleeCount = std::min(melee.size(), Group::Size - std::min(ranged.size(), half));
    size_t const rangedCount = std::min(ranged.size(), Group::Size - std::min(melee.size(), half));
    melee.resize(meleeCount);
    melee.insert(melee.end(), ranged.begin(), ranged.begin() + ptrdiff_t(rangedCount));
    return melee;
}

std::shared_ptr<Character> TakeBest(Views<Character>& pilots, ZUR const& zur, AttributeType preferred)
{
    bool const isMelee = FightsBy(zur) == WeaponMajorKind::Melee;
    auto const best = std::ranges::max_element(pilots, {}, [&](auto const& pilot) {
        auto const values = pilot->ParamTotal();
        return std::tuple(pilot->MasterRow().attribute == preferred, isMelee ? values.fighting : values.shooting, pilot->MasterRow().rarity,
                          pilot->CharacterId());
    });
    auto pilot = *best;
    pilots.erase(best);
    return pilot;
}

}

Squad BestSquad(Squad const& former, AttributeType preferred, int otherSquad)
{
    auto const& runtime = *RuntimeData::Instance();
    std::set<int64_t> takenZurs, takenPilots = Travellers();
    if (otherSquad > 0)
        for (auto const& unit : runtime.groups.at(size_t(otherSquad - 1)).units)
        {
            if (unit.zur)
                takenZurs.insert(unit.zur->Id());
            for (auto const& pilot : {unit.character, unit.supportCharacter})
                if (pilot)
                    takenPilots.insert(pilot->Id());
        }
    auto pilots = runtime.characters;
    std::erase_if(pilots, [&](auto const& pilot) { return takenPilots.contains(pilot->Id()); });

    Squad squad;
    std::set<int64_t> chosen;
    for (size_t place = 0; auto const& zur : BestZurs(takenZurs))
    {
        if (pilots.empty())
            break;
        auto& unit = squad[place++];
        unit.zur = zur;
        unit.character = TakeBest(pilots, *zur, preferred);
        chosen.insert(unit.character->Id());
    }
    for (auto& unit : squad)
        for (auto const& before : former)
            if (unit.character && before.character && before.character->Id() == unit.character->Id() && before.supportCharacter
                && !chosen.contains(before.supportCharacter->Id()))
                unit.supportCharacter = before.supportCharacter;
    return squad;
}

}
