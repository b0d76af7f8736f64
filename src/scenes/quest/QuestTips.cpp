#include "scenes/quest/QuestTips.h"

#include "master/text/Banner.h"
#include "platform/content/Tween.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(QuestTips)

void QuestTips::OnWake()
{
    bubble->onClick.Subscribe(*this, [this] { SetActive(false); });
}

void QuestTips::Open()
{
    auto const tips = Master::TipsMaster::Where([](auto const& tip) { return tip.enable && tip.type == TipsType::StageSelectOnly; });
    auto const* drawn = WeightSample(tips, &Master::TipsRecord::weight);
    if (!drawn)
        return SetActive(false);
    text->SetText(drawn->text);
    SetActive(true);
    StartRoutine([](QuestTips& tip) -> Task<> {
        constexpr float shown = 4, fade = 0.3f;
        FadeTo(tip.Object(), 1, fade);
        co_await Seconds(shown);
        co_await FadeTo(tip.Object(), 0, fade);
        tip.SetActive(false);
    }(*this)).Forget();
}

}
