#include "rules/MotionChanges.h"

namespace ziz::Battle {

namespace {

bool IsSameChange(MotionChangeParamData const& a, MotionChangeParamData const& b)
{
    return a.AbnormalId == b.AbnormalId && a.MotionChangeId == b.MotionChangeId;
}

}

void MotionChanges::Start(MotionChangeParamData change)
{
    std::erase_if(changes, [&](auto const& other) { return IsSameChange(other, change); });
    changes.push_back(change);
    latest = change;
}

std::optional<MotionChanges::Next> MotionChanges::Finish(BuffParam const& buff)
{
    MotionChangeParamData const ended{buff.abnormalID, buff.IntValue(1)};
    bool const wasInForce = !changes.empty() && IsSameChange(changes.back(), ended);
    if (std::erase_if(changes, [&](auto const& other) { return IsSameChange(other, ended); }) == 0)
        return {};
    if (changes.empty())
        return Next{ended.MotionChangeId, false};
    return wasInForce ? std::optional(Next{CurrentId(), true}) : std::nullopt;
}

}
