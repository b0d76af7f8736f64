#include "battle/hud/TargetGauge.h"

#include "battle/hud/TutorialGuide.h"
#include "ui/kit/Marks.h"
#include "utility/Random.h"

namespace ziz::Battle {

CONTENT_COMPONENT(TargetGauge)

void TargetGauge::OnShow()
{
    bool const isDefense = battle->setup.defense != nullptr;
    gate->SetActive(isDefense);
    gateAttribute->SetActive(isDefense);
    attributeImage->SetActive(!isDefense);
    attributeText->SetActive(!isDefense);
    hpGauge->SetColor(*ParseColor(isDefense ? "good" : "loss"));
    SetActive(false);
    for (auto const* unit : battle->units->AllUnits())
        if (unit->IsGate())
            SetGateHPGauge(unit->CurrentHp(), unit->MaxHp(), 0, unit->Attribute(), unit->AttributeCoef());
}

void TargetGauge::SetEnemyHPGauge(IDamageApplicable const& enemy, int hpBefore, int damage)
{
    if (battle->setup.defense)
        return;
    enemyNameText->SetText(enemy.ObjectName());
    Show(hpBefore, enemy.MaxHp(), damage, enemy.Attribute(), enemy.AttributeCoef());
}

void TargetGauge::HideEnemyHPGauge()
{
    if (!battle->setup.defense)
        SetActive(false);
}

/// Who has fallen goes when his loss has been seen, whatever the led unit is doing.
void TargetGauge::OnUpdate()
{
    auto const* led = battle ? battle->units->PosessedUnit() : nullptr;
    if (led && !led->MainTarget() && !loss.IsRunning())
        HideEnemyHPGauge();
}

void TargetGauge::SetGateHPGauge(int hpBefore, int maxHp, int damage, AttributeType attribute, int attributeCoef)
{
    if (!battle->setup.defense)
        return;
    enemyNameText->SetText("防衛拠点");
    Show(hpBefore, maxHp, damage, attribute, attributeCoef);
}

void TargetGauge::Show(int hpBefore, int maxHp, int damage, AttributeType attribute, int attributeCoef)
{
    auto const share = [&](int hp) { return maxHp > 0 ? std::clamp(float(hp) / float(maxHp), 0.0f, 1.0f) : 0; };
    SetActive(true);
    loss.Stop();
    cuttingImage->SetActive(false);
    hpGauge->SetFillAmount(share(hpBefore - damage));
    hpGaugeBack->SetFillAmount(share(hpBefore));
    for (auto const& sign : {attributeImage, gateAttribute})
        sign->SetSprite(Marks::Attribute(attribute));
    attributeText->SetText(fmt::format("{}%", attributeCoef));
    if (damage > 0)
        ShowLoss(share(hpBefore), share(hpBefore - damage));
}

void TargetGauge::MarkAttributes(bool isMarked)
{
    LiftAboveMask(attributeImage->Object(), isMarked);
    attributeImage->Object().Find("flash")->SetActive(isMarked);
}

void TargetGauge::ShowLoss(float before, float after)
{
    constexpr float seconds = 0.6f, delay = 0.3f, slant = 35;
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
    loss = TweenValue(*this, 0, 1, seconds, move, {.ease = Ease::OutCubic, .delay = delay});
}

}
