// The game server's client with all its operations. Each family of them is a base class with files of its own.
#pragma once

#include "api/DebugApi.h"
#include "api/ExpeditionApi.h"
#include "api/FriendApi.h"
#include "api/GachaApi.h"
#include "api/ItemApi.h"
#include "api/LinkApi.h"
#include "api/ModeApi.h"
#include "api/NoticeApi.h"
#include "api/ProfileApi.h"
#include "api/QuestApi.h"
#include "api/RankingApi.h"
#include "api/ShopApi.h"
#include "api/UnitApi.h"

namespace ziz {

class ApiManager final : public DebugApi,
                         public ExpeditionApi,
                         public FriendApi,
                         public GachaApi,
                         public ItemApi,
                         public LinkApi,
                         public ModeApi,
                         public NoticeApi,
                         public ProfileApi,
                         public QuestApi,
                         public RankingApi,
                         public ShopApi,
                         public virtual UnitApi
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
