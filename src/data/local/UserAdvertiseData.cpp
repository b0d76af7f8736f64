#include "data/local/UserAdvertiseData.h"

#include "data/GameDay.h"
#include "utility/Sequences.h"
#include "utility/Time.h"

namespace ziz::LocalData {

UserAdvertiseData::UserAdvertiseSave* UserAdvertiseData::GetAdvertiseSave(int advertiseId)
{
    return FirstWith(advertiseSave, advertiseId, &UserAdvertiseSave::id);
}

void UserAdvertiseData::SaveAdvertise(int advertiseId, bool doneToday, DateTime now)
{
    auto* save = GetAdvertiseSave(advertiseId);
    if (!save)
        save = &advertiseSave.emplace_back();
    *save = {advertiseId, Utility::toUnixTime(now), doneToday};
}

bool UserAdvertiseData::IsDoneAdvertise(int advertiseId, DateTime now)
{
    auto* save = GetAdvertiseSave(advertiseId);
    return save && save->doneToday && !IsNewGameDay(Utility::fromUnixTime(save->time), now);
}

}
