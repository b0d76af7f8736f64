#include "master/text/LoginBonus.h"

namespace ziz::Master {

LoginBonusRewardMaster::Record const* LoginBonusRewardMaster::GetByLoginBonusId(int loginBonusId, int day)
{
    for (auto const* row : GetByLoginBonusId(loginBonusId))
        if (row->day == day)
            return row;
    return nullptr;
}

int LoginBonusRewardMaster::GetMinDay(int loginBonusId)
{
    auto const rows = GetByLoginBonusId(loginBonusId);
    return rows.empty() ? 0 : std::ranges::min(rows, {}, &Record::day)->day;
}

}
