#include "scenes/result/GrowthGauge.h"

namespace ziz {

CONTENT_COMPONENT(GrowthGauge)

void GrowthGauge::Show(int expBefore, int expAfter, std::function<Stage(int exp)> stageAt)
{
    constexpr int most = 9999;
    at = std::move(stageAt);
    before = expBefore;
    after = std::max(expAfter, expBefore);
    level = at(before).level;
    m_LevelUpObj->SetActive(false);
    m_LendingMark->SetActive(false);
    int const gain = after - before;
    m_ExpGain->SetText(gain > most ? "+9999.." : "+" + fmt::to_string(gain));
    ShowAt(before);
}

void GrowthGauge::ShowLevel(int shown)
{
    m_CharacterLevelText->SetText(fmt::format("Lv {}", shown));
    m_LendingMark->SetActive(true);
    for (auto const& hidden : {m_ExpGage, m_LevelUpObj})
        hidden->SetActive(false);
    m_ExpGain->SetActive(false);
}

void GrowthGauge::ShowAt(int exp)
{
    auto const stage = at(exp);
    if (stage.level > std::exchange(level, stage.level))
        m_LevelUpObj->SetActive(true);
    m_CharacterLevelText->SetText(fmt::format("Lv {}", stage.level));
    fill->SetFillAmount(stage.share);
}

void GrowthGauge::Grow()
{
    constexpr float seconds = 0.6f;
    if (at)
        growing = TweenValue(*this, 0, 1, seconds, [this](float share) { ShowAt(before + int(float(after - before) * share)); });
}

}
