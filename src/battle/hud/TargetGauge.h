// Hit points of the enemy that the led unit fights.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class TargetGauge : public HudView
{
public:
    void SetEnemyHPGauge(IDamageApplicable const& enemy, int hpBefore, int damage) override;
    void HideEnemyHPGauge() override { SetActive(false); }

private:
    void OnShow() override { SetActive(false); }

    Ref<Text> enemyNameText;
    Ref<Image> hpGauge;

    FIELDS(TargetGauge, enemyNameText, hpGauge)
};

}
