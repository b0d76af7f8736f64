#include "api/LoginSequence.h"

#include "api/ApiManager.h"
#include "data/quest/OrganizeInfo.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"

namespace ziz::LoginSequence {

Task<Reply<AppInitResponseData>> FeatchInitData()
{
    auto& api = ApiManager::Instance();
    auto start = co_await api.AppInit();
    if (!start || !SystemModel::Instance().isReview)
        co_return start;

    // Versions under review are sent on to a server of their own.
    api.ResetToken();
    co_return co_await api.AppInit();
}

Task<> UserLogin()
{
    auto& api = ApiManager::Instance();
    api.ResetToken();
    RuntimeData::DeleteInstance();
    co_await api.UserLogin(false);
    co_await LoadPlayer();
}

Task<> LoadPlayer()
{
    auto& api = ApiManager::Instance();
    if (UserData::Instance())
        UserData::DeleteInstance();
    UserData::CreateInstance();
    co_await RuntimeData::CreateInstance().UpdateUserData();
    co_await api.UpdateUserData();
    co_await api.CampaignInfo();  // prices are shown with them
    co_await api.VuverorOpendChapterStatus();
    co_await api.TakeRunningQuest();
    data::rt::OrganizeInfo::SetSortieAgain();
}

}
