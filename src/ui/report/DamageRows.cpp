#include "ui/report/DamageRows.h"

#include "data/pictures/PicturePaths.h"

#include <numeric>

namespace ziz {

namespace {

using Battle::ReportOriginAttackKind;

/// Without a name there is nothing to show.
DamageRow RowOf(Battle::OriginAttackKindReport const& entry, data::rt::Character const& pilot, data::rt::ZUR const& zur)
{
    auto const weapon = zur.GetWeapon();
    auto const ofWeapon = [&](Master::ExtendedWeaponRecord const* extended) {
        return DamageRow{extended ? extended->Name() : "", extended ? PicturePaths::ExtendedWeapon(extended->id) : "", entry.Detail};
    };
    switch (entry.Kind)
    {
    case ReportOriginAttackKind::Normal:
        if (entry.Id == 0)
            return {};  // a gate has no weapon
        return {weapon->MasterRow().majorKind == WeaponMajorKind::Melee ? "近接" : "射撃", PicturePaths::WeaponKind(entry.Id, WeaponKindPicture::Icon), entry.Detail};
    case ReportOriginAttackKind::CharacterSkill:
        if (auto const* skill = pilot.characterSkill())
            return {skill->Name(), PicturePaths::Skill(skill->icon), entry.Detail};
        return {};
    case ReportOriginAttackKind::ZURSkill:
        if (auto const* skill = zur.ZurSkill())
            return {skill->Name(), PicturePaths::Skill(skill->icon), entry.Detail};
        return {};
    case ReportOriginAttackKind::ExtendedWeapon: return ofWeapon(weapon->ExtendedWeapon_1());
    case ReportOriginAttackKind::UniqueExtendedWeapon: return ofWeapon(weapon->UniqueExtendedWeapon());
    case ReportOriginAttackKind::PassiveExWeapon:
        return {entry.Detail.passiveExWeaponName, PicturePaths::WeaponKind(weapon->MasterRow().weaponKind, WeaponKindPicture::Icon), entry.Detail};
    default: return {};
    }
}

}

std::vector<DamageRow> DamageRowsOf(Battle::CharacterReport const& report, data::rt::Character const& pilot, data::rt::ZUR const& zur)
{
    auto const total = report.TotalDamageCaused();
    std::vector<DamageRow> rows;
    int sum = 0;
    for (auto const& entry : report.Details)
    {
        auto row = RowOf(entry, pilot, zur);
        if (row.name.empty())
            continue;
        // A half goes to the even neighbour.
        row.share = total < 1 ? 0 : int(std::nearbyint(float(entry.Detail.DamageCaused) / float(total) * 100));
        sum += row.share;
        rows.push_back(std::move(row));
    }
    // Some damage has no row: the largest takes that, too.
    if (sum != 0)
        std::ranges::max_element(rows, {}, &DamageRow::share)->share += 100 - sum;
    return rows;
}

std::vector<int> SharesOf(std::vector<int64_t> const& amounts)
{
    auto const total = std::accumulate(amounts.begin(), amounts.end(), int64_t(0));
    std::vector<int> shares(amounts.size());
    if (total <= 0)
        return shares;
    for (size_t i = 0; i < amounts.size(); ++i)
        shares[i] = int(std::ceil(float(double(amounts[i]) / double(total) * 100)));
    *std::ranges::max_element(shares) -= std::accumulate(shares.begin(), shares.end(), 0) - 100;
    return shares;
}

}
