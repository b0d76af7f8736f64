// How a unit fights with its normal weapon: it picks a target, turns to it, and strikes or shoots until it must reload.
#pragma once

#include "battle/enemies/EnemySide.h"
#include "battle/HitStops.h"
#include "battle/units/FightingStyle.h"
#include "rules/PlayerDamageCalcParams.h"

namespace platform { struct AnimationEvent; }

namespace ziz::Battle {

class ZurUnit;

/// How a hit of a skill or an extended weapon is seen.
struct HitLook
{
    std::string_view effect;         ///< of content/world/effects; empty: the usual one
    float turn = 0;                  ///< degrees from the way of the blow
    LockOnMode marks{};              ///< which ones it ends
    bool isInBlast = false;          ///< which is seen instead
};

/// What landed a hit. Flags.
ENUM(AttackHitType, Normal = 1, CharacterSkill = 2, ZURSkill = 4, ZURExpandWeapon = 8)

class Attacker
{
public:
    explicit Attacker(ZurUnit& unit);

    /// One frame.
    void Update();
    /// What its movements tell: a blow lands, its motion has ended.
    void Answer(AnimationEvent const& event);
    /// Breaks off.
    void Stop();
    /// Takes up another weapon, or its own again with null.
    void ChangeStyle(FightingStyle const* wanted);

    /// Null while it fights with its own weapon.
    FightingStyle const* Style() const { return style; }
    int WeaponKind() const;
    bool IsMelee() const;
    bool IsAttack() const;
    /// It was thrown to the ground, and loses its target.
    void KnockDowned();

    float Reach() const;
    float Sight() const;
    Enemy* MainTarget() const;
    bool IsCooling() const { return isCooling; }
    /// Before it has to. False if nothing is missing.
    bool Reload();
    /// How much of it is over; 1: loaded.
    float ReloadShare() const;
    /// Bullets of the magazine, or blows of the combo.
    int Remaining() const;

    /// Whoever comes into the way of a blow or a shot. `way` is where the hit goes. False if it missed.
    bool Strike(Enemy& enemy, glm::vec3 from, glm::vec3 way, int attackCount);

    /// The same for a skill or an extended weapon; `vsShield` says whether shields count at all. False if it missed.
    bool StrikeWith(PlayerDamageCalcParams::SkillHit hit, Enemy& enemy, glm::vec3 from, AttackHitType type, HitLook const& look = {});

private:
    /// One way to swing: whom it meets, and what of it stands still when it lands.
    struct Swing
    {
        std::string_view name;
        glm::vec2 angles;            ///< degrees from forward to the right
        float turn;                  ///< from the way to the target to that of the hit
        HitStopParameter hitStop;
    };
    struct OpenSwing
    {
        Swing const* swing;
        float remaining;
        Targets touched;
    };
    static Swing const swings[];

    int ComboLength() const;
    int Magazine() const;
    float ReloadTime() const;
    void CoolDown(float seconds);
    void StartCooling();
    void Refill();
    void Search();
    /// It moves by itself, and looks over the whole field.
    bool IsRoaming() const;
    bool Sees(Enemy const& enemy) const;
    /// The nearest one.
    Enemy* FindTarget() const;
    void FightWithBlade();
    void FightWithGun();
    void EndBlow();
    void OpenSwingOf(std::string_view name);
    void UpdateSwing(float seconds);
    void Shoot(Enemy& enemy);
    bool IsShielded(Enemy const& enemy, glm::vec3 from) const;
    /// True if it was the enemy's end.
    bool Land(DamageResult const& result, Enemy& enemy, AttackHitType type);
    void AfterHit(Enemy& enemy, AttackHitType type, bool isDead);

    ZurUnit& unit;
    FightingStyle const* style = nullptr;
    Target target;
    float searchesIn = 0;

    bool isCooling = false;
    float coolTime = 0;
    int bullets;
    float nextShot = 0;
    bool isShooting = false;

    int combo = 0;
    bool isBlowOpen = false;         ///< it may have hit, and isn't counted yet
    std::optional<OpenSwing> open;
    HitStopParameter const* hitStop = nullptr;
};

}
