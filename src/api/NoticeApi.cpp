#include "api/NoticeApi.h"

#include "api/ProfileRecords.h"
#include "data/system/Notices.h"
#include "data/system/ServerClock.h"

namespace ziz {

static NoticeInfo ToNotice(INFOMATION_INFO_RES::INFOMATION_CONTENT const& told)
{
    using ServerClock::Parse;
    return {.id = told.id, .topicType = TopicType(told.topicType), .title = told.title, .contentUrl = told.contentUrl,
            .topicImagePath = told.topicImagePath, .pickupImagePath = told.pickupImagePath, .priority = told.priority,
            .pickupPriority = told.pickupPriority, .startAt = Parse(told.startAt), .endAt = Parse(told.endAt),
            .pickupStartAt = Parse(told.pickupStartAt), .pickupEndAt = Parse(told.pickupEndAt), .lastUpdate = Parse(told.lastUpdate)};
}

Task<Result> NoticeApi::InformationInfo()
{
    auto reply = co_await Post<INFOMATION_INFO_RES>("info/info", NoSession);
    if (!reply)
        co_return reply.result;
    auto& all = Notices::Instance().all;
    all.clear();
    std::ranges::transform(reply->information, std::back_inserter(all), &ToNotice);
    co_return reply.result;
}

}
