#include "battle/hud/HudView.h"

#include "platform/content/Template.h"
#include "platform/ui/UiInput.h"

namespace ziz::Battle {

namespace {

/// Passes on all that the battle tells. Views that have ended hear nothing.
class HudViews final : public BattleHud
{
public:
    explicit HudViews(SceneObject const& root)
    {
        for (auto* view : root.GetAllInChildren<HudView>(true))
            views.emplace_back(*view);
    }

    void Show(BattleContext& battle)
    {
        for (auto const& view : views)
            view->Attach(battle);
        for (auto const& view : views)
            view->Show();
    }

    void Update() override { Tell(&BattleHud::Update); }
    void Finish() override { Tell(&BattleHud::Finish); }

    void PopDamage(glm::vec3 place, DamageResult const& result, bool isTakenByUnit) override { Tell(&BattleHud::PopDamage, place, result, isTakenByUnit); }
    void PopMiss(glm::vec3 place) override { Tell(&BattleHud::PopMiss, place); }
    void PopHeal(int value, IZURStatus const& unit) override { Tell(&BattleHud::PopHeal, value, unit); }

    void UpdateSingleLockOn(Target target, bool isInRange) override { Tell(&BattleHud::UpdateSingleLockOn, target, isInRange); }
    void HideSingleLockOn() override { Tell(&BattleHud::HideSingleLockOn); }

    void SetDamageAnim(int unit) override { Tell(&BattleHud::SetDamageAnim, unit); }
    void SetPushButtonAnim(int unit) override { Tell(&BattleHud::SetPushButtonAnim, unit); }
    void SetSkillActiveAnim(int unit) override { Tell(&BattleHud::SetSkillActiveAnim, unit); }
    bool IsCancelSkillReleasePos(int unit, glm::vec2 pixel) override { return AnySays(&BattleHud::IsCancelSkillReleasePos, unit, pixel); }

    void ChangeControlCharacterUI(int unit) override { Tell(&BattleHud::ChangeControlCharacterUI, unit); }
    void SetPilotFollowAmmoObject(int unit, bool isShown) override { Tell(&BattleHud::SetPilotFollowAmmoObject, unit, isShown); }
    void SetPilotFollowAmmoCount(int unit, int count) override { Tell(&BattleHud::SetPilotFollowAmmoCount, unit, count); }
    void UpdateBuffIcons(std::span<bool const, BuffIconCount> isOn, std::span<std::string const, BuffIconCount> names, bool isOtherUnit) override
    {
        Tell(&BattleHud::UpdateBuffIcons, isOn, names, isOtherUnit);
    }
    void ClearBuffIcons() override { Tell(&BattleHud::ClearBuffIcons); }
    void PlaySkillActivePopup(int unit, bool isMelee, bool isShown) override { Tell(&BattleHud::PlaySkillActivePopup, unit, isMelee, isShown); }
    void StartSkillAnimation(int unit) override { Tell(&BattleHud::StartSkillAnimation, unit); }
    void SetWingmanSkillActivePopup(int unit, bool isShown) override { Tell(&BattleHud::SetWingmanSkillActivePopup, unit, isShown); }
    void ShowExpandWeaponActivePopup(int unit) override { Tell(&BattleHud::ShowExpandWeaponActivePopup, unit); }

    bool IsActiveCutin() const override { return AnySays(&BattleHud::IsActiveCutin); }
    void PlayCharacterSkillCutIn(int unit, std::function<void()> finished) override
    {
        auto const shown = std::ranges::find_if(views, [](auto const& view) { return view && view->HasSkillCutIns(); });
        if (shown == views.end())
            finished();
        else
            (*shown)->PlayCharacterSkillCutIn(unit, std::move(finished));
    }
    void CancelSkillCutIn() override { Tell(&BattleHud::CancelSkillCutIn); }
    void AttachSkillRegion(SceneObject& region, AttackRegionType type, float range, float width) override { Tell(&BattleHud::AttachSkillRegion, region, type, range, width); }
    void SkipSkillRegionAppearance() override { Tell(&BattleHud::SkipSkillRegionAppearance); }
    void DetachSkillRegion() override { Tell(&BattleHud::DetachSkillRegion); }
    void ShowTouchAndRelease(bool isShown) override { Tell(&BattleHud::ShowTouchAndRelease, isShown); }

    void PlayChangeCutIn(int unit) override { Tell(&BattleHud::PlayChangeCutIn, unit); }
    bool IsPlayChangeCutIn() const override { return AnySays(&BattleHud::IsPlayChangeCutIn); }
    void StopChangeVoice() override { Tell(&BattleHud::StopChangeVoice); }

    void SetEnemyHPGauge(IDamageApplicable const& enemy, int before, int damage) override { Tell(&BattleHud::SetEnemyHPGauge, enemy, before, damage); }
    void HideEnemyHPGauge() override { Tell(&BattleHud::HideEnemyHPGauge); }
    void SetGateHPGauge(int before, int max, int damage, AttributeType attribute, int coef) override { Tell(&BattleHud::SetGateHPGauge, before, max, damage, attribute, coef); }

    void ShowAvoidanceButton(bool isShown, int stocks) override { Tell(&BattleHud::ShowAvoidanceButton, isShown, stocks); }
    bool IsShowAvoidanceButton() const override { return AnySays(&BattleHud::IsShowAvoidanceButton); }
    void UpdateAvoidanceIcon(int stocks) override { Tell(&BattleHud::UpdateAvoidanceIcon, stocks); }
    void SetIconLimitAnimation(int icon, bool isRunningOut) override { Tell(&BattleHud::SetIconLimitAnimation, icon, isRunningOut); }
    bool IsAvoidance() const override { return AnySays(&BattleHud::IsAvoidance); }

    void ShowReloadGauge(bool isShown) override { Tell(&BattleHud::ShowReloadGauge, isShown); }
    void SetReloadTimeRatio(float share) override { Tell(&BattleHud::SetReloadTimeRatio, share); }
    void ShowTime(std::optional<float> seconds) override { Tell(&BattleHud::ShowTime, seconds); }
    void ShowDps(float damage) override { Tell(&BattleHud::ShowDps, damage); }
    void UpdateItemNumber(int count, Rarity rarity) override { Tell(&BattleHud::UpdateItemNumber, count, rarity); }
    void SetTotalSpawnCount(int count) override { Tell(&BattleHud::SetTotalSpawnCount, count); }
    void SetTotalDieCount(int count) override { Tell(&BattleHud::SetTotalDieCount, count); }
    void SetScore(int score) override { Tell(&BattleHud::SetScore, score); }

    void CloseLists() override { Tell(&BattleHud::CloseLists); }
    void ShowLog(int unit, LogSkillType type, LogSkillStatus status) override { Tell(&BattleHud::ShowLog, unit, type, status); }
    void NoticeDead(int unit) override { Tell(&BattleHud::NoticeDead, unit); }

    void ShowTargetPoint(glm::vec3 place) override { Tell(&BattleHud::ShowTargetPoint, place); }
    void ShowGuideTargetPoint(glm::vec3 from, glm::vec3 to) override { Tell(&BattleHud::ShowGuideTargetPoint, from, to); }
    void MarkSkillButton(int unit, ButtonMark mark) override { Tell(&BattleHud::MarkSkillButton, unit, mark); }
    void MarkAttributes(bool isMarked) override { Tell(&BattleHud::MarkAttributes, isMarked); }
    void FinishTutorialPilot() override { Tell(&BattleHud::FinishTutorialPilot); }

private:
    template <class Operation, class... Given>
    void Tell(Operation what, Given&&... given)
    {
        for (auto const& view : views)
            if (view)
                (view.Get()->*what)(given...);
    }

    template <class Operation, class... Given>
    bool AnySays(Operation what, Given&&... given) const
    {
        return std::ranges::any_of(views, [&](auto const& view) { return view && (view.Get()->*what)(given...); });
    }

    std::vector<Ref<HudView>> views;
};

}

void ShowHud(BattleContext& battle, SceneObject& parent)
{
    auto const hud = std::make_shared<HudViews>(LoadTemplate("battle/Hud", parent));
    battle.hud = hud;
    battle.input.isOverHud = [](glm::vec2 pixel) { return !UiInput::Get().HitsAt(pixel).empty(); };
    hud->Show(battle);
}

}
