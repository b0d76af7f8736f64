// The battle's window to the player. It hears of moments; what lasts, its views read from the battle.
#pragma once

#include "battle/Fighters.h"

namespace ziz::Master {
struct SkillRegionRecord;
}

namespace ziz::Battle {

/// What a new player is shown to do with a panel.
enum class ButtonMark { None, Swipe, Tap };

/// As it is, it passes on what it hears to its parts. Without any it shows nothing: a battle runs whole without a HUD. Units go by their number from 1.
class BattleHud
{
public:
    virtual ~BattleHud() = default;

    /// It hears nothing any more once it has ended.
    template <std::derived_from<Managed> View>
    void Add(View& view) { parts.push_back({view, &view}); }

    /// Once a frame while the battle is fought, after everyone has moved.
    virtual void Update() { Tell(&BattleHud::Update); }
    /// The battle is decided: nothing asks for a touch any more.
    virtual void Finish() { Tell(&BattleHud::Finish); }

    // Numbers that pop up on the field
    virtual void PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit) { Tell(&BattleHud::PopDamage, struck, hit, isTakenByUnit); }
    virtual void PopMiss(IDamageApplicable const& missed) { Tell(&BattleHud::PopMiss, missed); }
    virtual void PopHeal(int value, IDamageApplicable const& healed) { Tell(&BattleHud::PopHeal, value, healed); }

    // A unit's skill or extended weapon goes off by itself
    virtual void PlaySkillActivePopup(int unit) { Tell(&BattleHud::PlaySkillActivePopup, unit); }
    virtual void ShowExpandWeaponActivePopup(int unit) { Tell(&BattleHud::ShowExpandWeaponActivePopup, unit); }
    virtual void StartSkillAnimation(int unit) { Tell(&BattleHud::StartSkillAnimation, unit); }

    // Pilots' skills
    virtual void AttachSkillRegion(SceneObject& region, Master::SkillRegionRecord const& shape, bool followsFinger) { Tell(&BattleHud::AttachSkillRegion, region, shape, followsFinger); }
    /// A finger that was lifted there was over the unit's panel, which calls its skill off.
    virtual bool IsCancelSkillReleasePos(int unit, glm::vec2 pixel) { return AnySays(&BattleHud::IsCancelSkillReleasePos, unit, pixel); }
    /// False if there is none to wait for; else `finished` comes, even if it is cancelled.
    virtual bool PlayCharacterSkillCutIn(int unit, std::function<void()> finished) { return AnySays(&BattleHud::PlayCharacterSkillCutIn, unit, finished); }
    virtual bool IsActiveCutin() const { return AnySays(&BattleHud::IsActiveCutin); }
    virtual void CancelSkillCutIn() { Tell(&BattleHud::CancelSkillCutIn); }

    // Leading another unit
    virtual void PlayChangeCutIn(int unit) { Tell(&BattleHud::PlayChangeCutIn, unit); }
    virtual bool IsPlayChangeCutIn() const { return AnySays(&BattleHud::IsPlayChangeCutIn); }

    // The tutorial's marks
    /// The led unit is to go there.
    virtual void ShowTargetPoint(glm::vec3 place) { Tell(&BattleHud::ShowTargetPoint, place); }
    /// The region of a pilot's skill is to be drawn from one place to the other.
    virtual void ShowGuideTargetPoint(glm::vec3 from, glm::vec3 to) { Tell(&BattleHud::ShowGuideTargetPoint, from, to); }
    virtual void MarkSkillButton(int unit, ButtonMark mark) { Tell(&BattleHud::MarkSkillButton, unit, mark); }
    virtual void MarkAttributes(bool isMarked) { Tell(&BattleHud::MarkAttributes, isMarked); }
    virtual void FinishTutorialPilot() { Tell(&BattleHud::FinishTutorialPilot); }

private:
    struct Part
    {
        Ref<Managed> owner;
        BattleHud* hud;
    };

    template <class Notice, class... Given>
    void Tell(Notice what, Given&&... given)
    {
        for (auto const& part : parts)
            if (part.owner)
                (part.hud->*what)(given...);
    }

    template <class Question, class... Given>
    bool AnySays(Question what, Given&&... given) const
    {
        return std::ranges::any_of(parts, [&](Part const& part) { return part.owner && (part.hud->*what)(given...); });
    }

    std::vector<Part> parts;
};

}
