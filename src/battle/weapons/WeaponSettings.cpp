#include "battle/weapons/WeaponSettings.h"

#include "platform/content/ContentRecord.h"

namespace ziz::Battle {

namespace {

struct WeaponSettings : ContentRecord<WeaponSettings>
{
    std::vector<WeaponSetting> weapons;

    FIELDS(WeaponSettings, weapons)
};

using enum ExpandWeaponKind;

constexpr std::pair<ExpandWeaponKind, std::string_view> names[] = {
    {ShotterDrone, "射撃ドローン"}, {MultiLockMissile, "マルチロックミサイル"}, {AssaultArmor, "アサルトアーマー"}, {MeleeDrone, "近接ドローン"},
    {LaiDrone, "居合ドローン"}, {Smoothbore, "滑腔砲"}, {DiffusionBullet, "拡散弾"}, {PenetrationBullet, "貫通弾"}, {ExplosionBullet, "炸裂弾"},
    {EnergyBall, "エネルギーボール"}, {Missile, "ミサイル"}, {GrenadeLauncher, "グレネードランチャー"}, {Javelin, "ジャベリン"}, {FrontShockWave, "前方衝撃波"},
    {PerimetryShockWave, "周囲衝撃波"}, {BombShot, "爆弾射出"}, {Boomerang, "ブーメラン"}, {RandomDance, "乱舞切り"}, {PursuitEnchantment, "追撃エンチャント"}};

}

std::vector<std::string> WeaponSetting::MissingEffects() const
{
    auto const* name = std::ranges::find(names, kind, &std::pair<ExpandWeaponKind, std::string_view>::first);
    std::vector<std::string> missing;
    if (name != std::end(names) && flash.empty() && shot.effect.empty())
        missing.push_back(fmt::format("{}の攻撃エフェクトが設定されていません。", name->second));
    if (name != std::end(names) && hitEffect.empty() && kind != PursuitEnchantment)
        missing.push_back(fmt::format("{}のヒットエフェクトが設定されていません。", name->second));
    return missing;
}

WeaponSetting const* WeaponSetting::Find(ExpandWeaponKind kind, int variation)
{
    static auto const settings = [] {
        auto loaded = WeaponSettings::Load(ContentPath("battle/weapons.txt"));
        for (auto const& setting : loaded->weapons)
            for (auto const& fault : setting.MissingEffects())
                LogError("{}", fault);
        return loaded;
    }();
    WeaponSetting const* found = nullptr;
    for (auto const& setting : settings->weapons)
        if (setting.kind == kind && (!found || setting.variation == variation))
            found = &setting;
    return found;
}

}
