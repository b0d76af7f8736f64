#include "scenes/quest/QuestTips.h"

#include "app/motion/Motion.h"
#include "master/text/Banner.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(QuestTips)

void QuestTips::OnWake()
{
    bubble->onClick.Subscribe(*this, [this] { SetActive(false); });
}

void QuestTips::Open()
{
    if (!showing.IsDone())
        return;
    auto const tips = Master::TipsMaster::Where([](auto const& tip) { return tip.enable && tip.type == TipsType::StageSelectOnly; });
    auto const* drawn = WeightSample(tips, &Master::TipsRecord::weight);
    if (!drawn)
        return SetActive(false);
    text->SetText(drawn->text);
    constexpr float shown = 4, fade = 0.3f;
    SetActive(true);
    showing = StartRoutine(Motion::ShowFor(Object(), shown, fade));
}

}
