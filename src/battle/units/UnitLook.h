// What is seen and heard of one of the player's units: its machine, what it holds, its burners and its mark on the ground.
#pragma once

#include "battle/effects/ZurEffects.h"
#include "battle/enemies/EnemySide.h"
#include "battle/skills/SkillEvents.h"
#include "battle/units/Motion.h"
#include "framework/sound/SoundManagement.h"
#include "platform/world/NavigationAgent.h"
#include "platform/world/Trail.h"
#include "rules/UnitStats.h"

namespace ziz::Master { struct SkillWeaponRecord; struct SoundVoiceRecord; }

namespace ziz::Battle {

class BattleContext;
struct FightingStyle;

/// The sets of weapons that a unit shows.
ENUM(ZURAttackType, Normal, CharacterSkill, ZURSkill)

/// In a battle that nobody sees it has no object and does nothing.
class UnitLook
{
public:
    UnitLook(BattleContext& battle, UnitStats const& stats, Motion& motion);
    ~UnitLook();

    SceneObject* Object() const { return object.Get(); }
    SceneObject* Node(std::string_view name) const { return object ? object->FindDeep(name) : nullptr; }
    /// Where its shots leave it.
    SceneObject* Muzzle() const { return muzzle.Get(); }
    /// Where this one of the weapons that it shows shoots from, its parts after those in its hands; null if it shows fewer.
    SceneObject* MuzzleOf(int weapon) const;
    /// Of its engine and its shots.
    Color const& Glow() const { return glow; }
    /// Keeps it apart from others. Null in a battle that nobody sees.
    NavigationAgent* Agent() const { return agent.Get(); }

    void Place(glm::vec3 position, glm::vec3 forward);
    void Update(float seconds, bool isMoving, float reach);

    /// What it holds and wears while a skill runs.
    void ArmForSkill(ZURAttackType type, Master::SkillWeaponRecord const& skill);
    void SwitchWeapon(ZURAttackType type);
    /// Another weapon in the place of its usual ones, until there is none.
    void Wield(FightingStyle const* style);
    /// Of all weapons whose name begins so.
    void SwitchTrails(bool isOn, AttributeEffect element = AttributeEffect::Normal, std::string_view names = {});

    /// What bursts before its blade sticks to it: more of it with every 20th hit, to a limit.
    void Splash();
    /// An echo of it that plays a state of its own, and then is gone.
    void LeaveAfterimage(ZURSkillAfterimageParam const& param);

    void SetLed(bool isLed);
    void Highlight(SkillHighlightType type);
    void HoldEffects(bool isHeld) const;
    void HoldTrails(bool isHeld) const;
    void Hide();

    /// A line of its pilot, whoever else is speaking.
    Ref<Modules::SoundElement> Speak(int Master::SoundVoiceRecord::*line) const;
    /// When he uses his own skill: everyone else falls silent.
    void SpeakSkill();
    /// When it uses a skill or a weapon of its machine, unless his last call can still be heard.
    void SpeakAttack();
    Ref<Modules::SoundElement> Sound(std::string_view cue) const;
    /// Such a sound stands still while the game does, and ends with the unit.
    Ref<Modules::SoundElement> Lasting(Ref<Modules::SoundElement> sound);
    void HoldSounds(bool isHeld) const;

    /// None in a battle that nobody sees.
    std::optional<ZurEffects> effects;

private:
    struct Held
    {
        ZURAttackType type;
        Ref<SceneObject> object;
        bool isWielded = false;  ///< in the place of the usual ones
    };

    SceneObject& Hang(SceneObject& node, std::string_view model);
    /// One for each hand that holds such a weapon.
    std::vector<Ref<SceneObject>> PutInHands(std::string_view model, data::rt::HoldType hold, data::rt::GripType right, data::rt::GripType left);
    void Arm(ZURAttackType type, std::string_view model, data::rt::HoldType hold, data::rt::GripType right, data::rt::GripType left);
    void Wear(ZURAttackType type, std::string_view model, std::string_view node);
    void AddTrail(SceneObject& weapon);
    void Follow(Ref<Animator> echo, ZURSkillAfterimageParam param);

    BattleContext& battle;
    UnitStats const& stats;
    Motion const& motion;
    Ref<SceneObject> object;
    Ref<SceneObject> muzzle;
    Ref<NavigationAgent> agent;
    Ref<Effect> mark, range;
    std::vector<Held> held;
    std::array<bool, 3> hidesRack{};         ///< of its usual weapons, with each set
    ZURAttackType shown = ZURAttackType::Normal;
    Color glow = White;
    int splashes = 0;
    std::vector<Ref<Modules::SoundElement>> lasting;
    Ref<Modules::SoundElement> call;         ///< with his last skill
};

}
