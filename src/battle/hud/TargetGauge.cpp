#include "battle/hud/TargetGauge.h"

namespace ziz::Battle {

CONTENT_COMPONENT(TargetGauge)

void TargetGauge::SetEnemyHPGauge(IDamageApplicable const& enemy, int, int)
{
    SetActive(true);
    enemyNameText->SetText(enemy.ObjectName());
    hpGauge->SetFillAmount(float(enemy.CurrentHp()) / float(std::max(enemy.MaxHp(), 1)));
}

}
