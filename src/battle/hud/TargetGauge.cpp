#include "battle/hud/TargetGauge.h"

#include "battle/hud/GateMarker.h"
#include "battle/hud/TutorialGuide.h"
#include "battle/units/ZurUnit.h"
#include "ui/kit/Marks.h"
#include "utility/Random.h"

namespace ziz::Battle {

CONTENT_COMPONENT(TargetGauge)

void TargetGauge::OnShow()
{
    gateUnit = FindGate(*battle->units);
    gate->SetActive(gateUnit);
    gateAttribute->SetActive(gateUnit);
    attribute->SetActive(!gateUnit);
    hpGauge->SetColor(*ParseColor(gateUnit ? "good" : "loss"));
    SetActive(false);
    Update();
}

/// Whom a skill of the led unit means, or what its normal weapon aims at. A lesson points at anybody.
IDamageApplicable* TargetGauge::Wanted() const
{
    if (gateUnit)
        return gateUnit;
    auto const* led = static_cast<ZurUnit const*>(battle->units->PosessedUnit());
    if (!led)
        return nullptr;
    if (auto* meant = led->skills.MainTarget())
        return meant;
    if (auto* target = led->MainTarget())
        return target;
    auto const& enemies = battle->enemies->Enemies();
    return isMarked && !enemies.empty() ? enemies[0] : nullptr;
}

void TargetGauge::Update()
{
    auto* wanted = Wanted();
    if (wanted || isMarked)
        SetActive(true);
    if (wanted && shown != Target(wanted))
        Take(*wanted);
    if (shown)
        ShowHp(shown->HpShare());
    if (!wanted && !isMarked)
        SetActive(false);
}

void TargetGauge::Take(IDamageApplicable& wanted)
{
    shown = wanted;
    share = 0;
    enemyNameText->SetText(gateUnit ? "防衛拠点" : wanted.ObjectName());
    attribute->Show(wanted.Attribute(), wanted.AttributeCoef(), AttributeMark::AnyStep);
    gateAttribute->SetSprite(Marks::Attribute(wanted.Attribute()));
}

void TargetGauge::ShowHp(float now)
{
    float const before = std::exchange(share, now);
    if (now == before)
        return;
    loss.Stop();
    cuttingImage->SetActive(false);
    hpGauge->SetFillAmount(now);
    hpGaugeBack->SetFillAmount(std::max(before, now));
    if (now < before)
        ShowLoss(before, now);
}

void TargetGauge::MarkAttributes(bool wanted)
{
    isMarked = wanted;
    Update();
    LiftAboveMask(attribute->Object(), isMarked);
    attribute->Object().Find("flash")->SetActive(isMarked);
}

void TargetGauge::ShowLoss(float before, float after)
{
    constexpr float seconds = 0.6f, slant = 35;
    auto& cut = *cuttingImage->transform.rect;
    cut.SetAnchors({after, 0.5f});
    cut.SetAnchoredPosition({0, 0});
    cuttingImage->transform.localRotation = glm::angleAxis(glm::radians(90 + RandomUtility::RandomInRange(-slant, slant)), glm::vec3(0, 0, 1));
    flashAnim->Play("HPFlash");
    cuttingImage->SetActive(true);
    auto move = [this, before, after](float passed) {
        hpGaugeBack->SetFillAmount(glm::mix(before, after, passed));
        cuttingImage->SetActive(passed < 1);
    };
    loss = TweenValue(*this, 0, 1, seconds, move);
}

}
