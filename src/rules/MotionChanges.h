// Other ways to attack that states give a unit. The latest is in force.
#pragma once

#include "rules/Buff.h"

namespace ziz::Battle {

struct MotionChangeParamData
{
    int AbnormalId = 0;
    int MotionChangeId = 0;
};

class MotionChanges
{
public:
    void Start(MotionChangeParamData change);

    /// What the unit is to do after the state has ended: go on with another change, or stop this one.
    struct Next
    {
        int motionId;
        bool isValid;
    };
    std::optional<Next> Finish(BuffParam const& buff);

    bool IsEmpty() const { return changes.empty(); }
    /// 0 for none.
    int CurrentId() const { return changes.empty() ? 0 : changes.back().MotionChangeId; }
    std::optional<MotionChangeParamData> const& Latest() const { return latest; }

private:
    std::vector<MotionChangeParamData> changes;
    std::optional<MotionChangeParamData> latest;
};

}
