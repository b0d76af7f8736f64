#include "scenes/hangar/WeaponComparisonWindow.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/ContentFile.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(WeaponComparisonValue)
CONTENT_COMPONENT(WeaponComparisonListItem)

using data::rt::Weapon;

namespace {

struct Value
{
    std::string_view name;
    int value, better;
    bool isAward = false;
};

/// A short time to reload is the better one. Blades need none.
std::vector<Value> ValuesOf(Weapon const& weapon, Weapon const& other)
{
    std::vector<Value> values;
    auto const add = [&](std::string_view name, int own, int others, int sign = 1) { values.push_back({name, own, (own - others) * sign}); };
    add("火力", weapon.FirePower(), other.FirePower());
    add("単発攻撃力", weapon.Attack(), other.Attack());
    values.back().isAward = weapon.UserData() && weapon.UserData()->award;
    add("秒間攻撃回数", weapon.AttackRate(), other.AttackRate());
    if (weapon.MasterRow().majorKind == WeaponMajorKind::Ranged)
        add("リロード時間", weapon.Reload(), other.Reload(), -1);
    add("装弾数", weapon.Capacity(), other.Capacity());
    add("射程距離", weapon.MasterRow().attackRange, other.MasterRow().attackRange);
    return values;
}

}

void WeaponComparisonValue::Show(std::string name, int value, int better, bool isAward)
{
    static Color const same = ParseColor("dark").value(), gain = ParseColor("#ff8c00").value(), loss = ParseColor("#0086ff").value(),
                       award = ParseColor("#ff0000").value();
    auto const& color = better > 0 ? gain : better < 0 ? loss : isAward ? award : same;
    label->SetText(std::move(name));
    number->SetText(fmt::to_string(value));
    number->SetColor(color);
    arrow->SetActive(better != 0);
    arrow->SetSprite(Sprite::Load(ContentPath(better > 0 ? "icons/up.png" : "icons/down.png")));
    arrow->SetColor(color);
}

void WeaponComparisonListItem::Show(Weapon const& weapon, Weapon const* compared)
{
    auto const& master = weapon.MasterRow();
    frame->SetColor(Marks::LineColor(master.rarity));
    ExternalResources::Show(icon, PicturePaths::Weapon(master.id, WeaponPicture::IconM)).Forget();
    weaponName->SetText(master.Name());
    level->SetText(fmt::format("Lv {}", weapon.Level()));
    crown->SetActive(weapon.UserData() && weapon.UserData()->award);
    values->Show(ValuesOf(weapon, compared ? *compared : weapon), [](WeaponComparisonValue& row, Value const& one) {
        row.Show(std::string(one.name), one.value, one.better, one.isAward);
    });
    auto lines = TraitsOf(weapon);
    std::ranges::copy(ExtrasOf(weapon), std::back_inserter(lines));
    details->Show(lines);
}

void WeaponComparisonWindow::Prepare(int64_t zurId, int64_t weaponId)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const zur = runtime.GetZur(zurId);
    auto const chosen = runtime.GetWeapon(weaponId);
    if (!zur || !chosen)
        return Close();
    auto const carried = zur->GetWeapon();
    bool const isTakenOff = zur->UserWeaponId() == weaponId;
    now->Show(*carried);
    next->Show(isTakenOff ? *runtime.getDefaultWeapon(zur->MasterRow().defaultWeaponId) : *chosen, carried.get());
}

}
