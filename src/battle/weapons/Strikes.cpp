// Weapons that strike everyone around their unit or ahead of it, and the one that enchants its blade.
#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "battle/weapons/WeaponUse.h"

namespace ziz::Battle {

namespace {

class StrikeUse : public WeaponUse
{
public:
    explicit StrikeUse(ExtendedWeapon& weapon) : WeaponUse(weapon), way(unit.Forward()) { Search(); }

    bool FindsAnyone() const { return hasFound; }

    bool Update(float seconds) override
    {
        constexpr float WindUp = 0.5f, Rest = 1;
        if (time == 0 && IsArmor())
            unit.battle.effects.Sound(setting.sound);
        time += seconds;
        if (unit.IsKnockDown())
            return false;
        if (struck < setting.count && time >= WindUp + float(struck) * setting.interval)
            Strike();
        return struck < setting.count || (restsFor += seconds) < Rest;
    }

private:
    /// It is heard before it strikes, and goes with its unit.
    bool IsArmor() const { return setting.kind == ExpandWeaponKind::AssaultArmor; }
    bool IsAround() const { return setting.width == 0; }
    Region Reach() const { return IsAround() ? Region::Circle(setting.range) : Region::Fan(setting.range, -setting.width / 2, setting.width / 2); }

    /// Blows ahead go towards the nearest one, or where the last one was.
    void Search()
    {
        auto const found = EnemiesIn(unit.battle, Reach(), PlaceTowards(unit.Position(), unit.Forward()));
        if (found.empty())
            return;
        hasFound = true;
        way = GroundWay(found[0]->Position() - unit.Position());
        weapon.Mark(found);
    }

    void Strike()
    {
        Search();
        ++struck;
        if (!IsArmor())
            unit.battle.effects.Sound(setting.sound);
        bool const isFromMuzzle = setting.kind == ExpandWeaponKind::DiffusionBullet;
        EffectLook const look{.way = way, .scale = setting.size, .tint = unit.look.Glow()};
        if (auto* object = IsArmor() ? unit.Object() : nullptr)
            unit.battle.effects.Follow(setting.flash, *object, look);
        else
            unit.battle.effects.Play(setting.flash, isFromMuzzle ? unit.MuzzlePlace() : unit.Position(), look);
        weapon.Strike(Reach(), [&unit = unit, place = PlaceTowards(unit.Position(), way), isFollowing = IsArmor()] { return isFollowing ? PlaceTowards(unit.Position(), unit.Forward()) : place; }, setting.lasts, true);
    }

    glm::vec3 way;
    bool hasFound = false;
    float time = 0, restsFor = 0;
    int struck = 0;
};

class EnchantUse : public WeaponUse
{
public:
    explicit EnchantUse(ExtendedWeapon& weapon) : WeaponUse(weapon)
    {
        unit.battle.effects.Sound(setting.sound);
        if (auto* object = unit.Object())
            shown = unit.battle.effects.Follow(setting.flash, *object, {.tint = unit.look.Glow()});
    }
    ~EnchantUse() override
    {
        if (shown)
            shown->Stop();
    }

    bool Update(float seconds) override { return (time += seconds) < WindUp + setting.lasts; }

private:
    float time = 0;
    Ref<Effect> shown;
};

}

std::unique_ptr<WeaponUse> StrikeAround(ExtendedWeapon& weapon)
{
    auto use = std::make_unique<StrikeUse>(weapon);
    return use->FindsAnyone() ? std::move(use) : nullptr;
}

std::unique_ptr<WeaponUse> Enchant(ExtendedWeapon& weapon) { return std::make_unique<EnchantUse>(weapon); }

}
