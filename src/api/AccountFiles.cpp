// The account's records on this device: which one is current, and what is left of those that can't be read.
#include "api/AccountApi.h"

#include "data/local/CurrentUserData.h"
#include "data/local/UserAccountData.h"
#include "data/local/UserIdData.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/LocalPushNotification.h"
#include "framework/store/LocalDataModel.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace ziz {

using LocalData::CurrentUserData, LocalData::UserAccountData, LocalData::UserIdData;

namespace {

/// The last one that can log in, if only the record that says which one is current is lost.
std::optional<std::string> FindAccount()
{
    auto const former = LocalDataModel::CurrentUserAccount();
    std::optional<std::string> found;
    for (auto const& uuid : LocalDataModel::Accounts())
    {
        LocalDataModel::SetCurrentUserAccount(uuid);
        if (!found && !LocalDataModel::Get<UserIdData>()->userId.empty())
            found = uuid;
    }
    LocalDataModel::SetCurrentUserAccount(former);
    return found;
}

}

std::string AccountApi::NewAccountId()
{
    return ToHex(RandomBytes(16));
}

void AccountApi::SelectAccount(std::string_view uuid)
{
    accountUuid = uuid;
    LocalDataModel::SetCurrentUserAccount(uuid);
    auto const current = LocalDataModel::Get<CurrentUserData>();
    if (current->uuid == uuid)
        return;
    current->uuid = uuid;
    current->SaveWithCopy();
}

bool AccountApi::LoadAuthInfo()
{
    auto const current = LocalDataModel::Get<CurrentUserData>()->uuid;
    SelectAccount(current.empty() ? FindAccount().value_or(NewAccountId()) : current);

    auto stored = LocalDataModel::Get<UserIdData>();
    if (stored->uuid.empty())
    {
        stored->uuid = accountUuid;
        stored->Save();
    }
    return !stored->userId.empty();
}

bool AccountApi::IsAccountLost() const
{
    if (!LocalDataModel::Get<UserIdData>()->userId.empty())
        return false;
    bool const hasOthers = LocalDataModel::Accounts().size() > 1;
    return hasOthers || LocalDataModel::WasDamaged<UserIdData>() || !LocalDataModel::Get<UserAccountData>()->accountList.empty();
}

bool AccountApi::HasAcount() const
{
    return !accountUuid.empty() && LocalDataModel::Get<UserIdData>()->HasAcount();
}

void AccountApi::ForgetAccount(std::string const& uuid)
{
    auto accounts = LocalDataModel::Get<UserAccountData>();
    accounts->Remove(uuid);
    accounts->Save();
    LocalDataModel::DeleteUserDirectory(uuid);
}

void AccountApi::UserLogout()
{
    auto const former = accountUuid;
    SelectAccount(NewAccountId());
    if (!former.empty())
        ForgetAccount(former);
    LoadAuthInfo();
    ResetToken();
    account = {};
}

void AccountApi::DeleteCurrentUserData()
{
    UserLogout();
    Modules::LocalPushNotification::AllClear();
    RuntimeData::DeleteInstance();
    UserData::DeleteInstance();
}

}
