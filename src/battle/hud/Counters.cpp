#include "battle/hud/Counters.h"

namespace ziz::Battle {

CONTENT_COMPONENT(Counters)

void Counters::OnShow() { ShowTime(battle->time.UseTimeCount() ? std::optional(battle->time.RemainTime()) : std::nullopt); }

void Counters::ShowTime(std::optional<float> seconds)
{
    time->SetActive(seconds.has_value());
    if (seconds)
        timeCountDownFrame->SetText(fmt::to_string(int(std::ceil(*seconds))));
}

}
