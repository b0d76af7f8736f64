// One of the player's units at the lower edge of the screen: how it is, and what is ready.
#pragma once

#include "battle/hud/BarrierGauge.h"
#include "battle/hud/RechargeIcon.h"
#include "battle/hud/SkillButton.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/kit/AttributeMark.h"

namespace ziz::Battle {

class PilotPanel : public Component
{
public:
    void Show(BattleContext& battle, UnitStats const& unit);
    UnitStats const& Stats() const { return *stats; }

    /// How the unit is now; and whether somebody chooses where his skill goes. Letting go here calls off the unit's own.
    void Update(PlayerUnit const& unit, bool isAnyoneChoosing);
    void ShowChoice(bool isAnyones, bool isOwn);

    /// The leader lifts it to his level.
    void SetLeaderLevelSyncFrame(bool isShown, AttributeType leaderAttribute);
    /// The tutorial means this one, and shows what to do with it.
    void SetTutorialPilotSkillButton(ButtonMark mark);
    void MarkAttribute(bool isMarked);

private:
    enum class Layer { Damage, Push, Skill };

    void ShowSkills();
    void ShowHits(int hp, float barrier);
    void ShowHp(float share);
    void ShowPilotSkill(float share);
    void ShowWeapons(UnitGauges const& gauges);
    void Play(std::string_view state, Layer layer) { pilotAnimator->Play(state, int(layer)); }

    UnitStats const* stats = nullptr;
    int lastHp = 0;
    float lastBarrier = 0;
    bool isUsingSkill = false;

    Ref<SkillButton> button;
    Ref<BarrierGauge> barrierGauge;
    Ref<RechargeIcon> zURSkillIcon;
    Ref<WeaponsIcon> zURExpandWeaponSkillIcon;
    Ref<Animator> pilotAnimator, guide;
    Ref<Image> leaderLevelSync, pilotIcon, weaponIcon, skillIcon, hpGauge, skillGauge;
    Ref<AttributeMark> attribute;
    Ref<CanvasGroup> ready;
    Ref<SceneObject> noSignal, readyFrame, leading, coolTime, dimmer, cancel;
    Ref<Text> pilotName, skillName;

    FIELDS(PilotPanel, barrierGauge, zURSkillIcon, zURExpandWeaponSkillIcon, button, pilotAnimator, guide, leaderLevelSync, pilotIcon, attribute, weaponIcon,
           skillIcon, hpGauge, skillGauge, noSignal, ready, readyFrame, leading, coolTime, dimmer, cancel, pilotName, skillName)
};

}
