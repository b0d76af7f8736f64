// The game server's client with all its operations. Each family of them is a base class with files of its own.
#pragma once

#include "api/NoticeApi.h"
#include "api/SyncApi.h"

namespace ziz {

class ApiManager final : public SyncApi, public NoticeApi
{
public:
    explicit ApiManager(std::unique_ptr<ApiWindows> windows) : ApiClient(std::move(windows)) {}

    /// Once, when the program starts.
    static ApiManager& CreateInstance(std::unique_ptr<ApiWindows> windows);
    static void DeleteInstance();
    static ApiManager& Instance() { return *instance; }

private:
    inline static Ref<ApiManager> instance;
};

}
