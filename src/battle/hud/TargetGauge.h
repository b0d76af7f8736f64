// Hit points of the enemy that the led unit fights, or of the gate in a defence battle.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/content/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/AttributeMark.h"

namespace ziz::Battle {

class TargetGauge : public HudView
{
public:
    void Update() override;
    /// A gate stays in sight until the results come.
    void Finish() override { SetActive(gateUnit); }
    void MarkAttributes(bool isMarked) override;

private:
    void OnShow() override;
    IDamageApplicable* Wanted() const;
    void Take(IDamageApplicable& wanted);
    void ShowHp(float now);
    /// What was lost shrinks away, and a cut marks its edge.
    void ShowLoss(float before, float after);

    Ref<Text> enemyNameText;
    Ref<AttributeMark> attribute;
    Ref<Image> gateAttribute, hpGauge, hpGaugeBack;
    Ref<SceneObject> gate, cuttingImage;
    Ref<Animator> flashAnim;
    PlayerUnit* gateUnit = nullptr;
    Target shown;
    float share = 0;                 ///< of its hit points
    bool isMarked = false;
    Tween loss;

    FIELDS(TargetGauge, enemyNameText, attribute, gateAttribute, hpGauge, hpGaugeBack, gate, cuttingImage, flashAnim)
};

}
