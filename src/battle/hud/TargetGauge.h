// Hit points of the enemy that the led unit fights, or of the gate in a defence battle.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/content/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class TargetGauge : public HudView
{
public:
    void SetEnemyHPGauge(IDamageApplicable const& enemy, int hpBefore, int damage) override;
    void HideEnemyHPGauge() override;
    void Finish() override { HideEnemyHPGauge(); }
    void MarkAttributes(bool isMarked) override;
    void SetGateHPGauge(int hpBefore, int maxHp, int damage, AttributeType attribute, int attributeCoef) override;

private:
    void OnShow() override;
    void OnUpdate() override;
    void Show(int hpBefore, int maxHp, int damage, AttributeType attribute, int attributeCoef);
    /// What was lost stays for a moment, and a cut marks its edge.
    void ShowLoss(float before, float after);

    Ref<Text> enemyNameText, attributeText;
    Ref<Image> attributeImage, gateAttribute, hpGauge, hpGaugeBack;
    Ref<SceneObject> gate, cuttingImage;
    Ref<Animator> flashAnim;
    Tween loss;

    FIELDS(TargetGauge, enemyNameText, attributeText, attributeImage, gateAttribute, hpGauge, hpGaugeBack, gate, cuttingImage, flashAnim)
};

}
