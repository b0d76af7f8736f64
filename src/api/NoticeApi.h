#pragma once

#include "api/ApiClient.h"

namespace ziz {

/// The operator's notices, for players and for those who aren't yet.
class NoticeApi : public virtual ApiClient
{
public:
    /// Brings `Notices` up to date.
    Task<Result> InformationInfo();
};

}
