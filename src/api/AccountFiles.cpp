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
    auto const former = LocalDataModel::CurrentUserAccount(), aside = LocalDataModel::Get<UserAccountData>()->backupAccount;
    std::optional<std::string> found;
    for (auto const& uuid : LocalDataModel::Accounts())
    {
        LocalDataModel::SetCurrentUserAccount(uuid);
        if (!found && uuid != aside && !LocalDataModel::Get<UserIdData>()->userId.empty())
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
    auto const known = LocalDataModel::Get<UserAccountData>();
    bool const hasOthers = std::ranges::any_of(LocalDataModel::Accounts(), [&](auto const& uuid) { return uuid != accountUuid && uuid != known->backupAccount; });
    return hasOthers || LocalDataModel::WasDamaged<UserIdData>() || !known->accountList.empty();
}

bool AccountApi::HasAcount() const
{
    return !accountUuid.empty() && LocalDataModel::Get<UserIdData>()->HasAcount();
}

bool AccountApi::IsGuest() const
{
    return HasAcount() && !account.isLinkedGoogle && !account.isLinkedTwitter && !account.isRefused;
}

void AccountApi::ForgetAccount(std::string const& uuid)
{
    auto accounts = LocalDataModel::Get<UserAccountData>();
    accounts->Remove(uuid);
    accounts->Save();
    LocalDataModel::DeleteUserDirectory(uuid);
}

/// Its records stay where they are. There is only one of these.
void AccountApi::SetAside(std::string const& uuid)
{
    auto const accounts = LocalDataModel::Get<UserAccountData>();
    auto const earlier = std::exchange(accounts->backupAccount, uuid);
    accounts->Remove(uuid);
    accounts->Save();
    if (!earlier.empty() && earlier != uuid)
        LocalDataModel::DeleteUserDirectory(earlier);
}

void AccountApi::UserLogout()
{
    auto const former = accountUuid;
    bool const isGuest = IsGuest();
    SelectAccount(NewAccountId());
    if (isGuest)
        SetAside(former);
    else if (!former.empty())
        ForgetAccount(former);
    LoadAuthInfo();
    ResetToken();
    account = {};
}

Task<> AccountApi::UserLogoutWithTest()
{
    co_await TestLogin();
    UserLogout();
}

bool AccountApi::RestoreGuestAccount()
{
    auto const accounts = LocalDataModel::Get<UserAccountData>();
    auto const aside = std::exchange(accounts->backupAccount, "");
    if (aside.empty())
        return false;
    auto const former = accountUuid;
    bool const hadPlayer = HasAcount();
    accounts->Save();
    SelectAccount(aside);
    if (!former.empty() && !hadPlayer)
        ForgetAccount(former);
    ResetToken();
    account = {};
    return LoadAuthInfo();
}

void AccountApi::DeleteCurrentUserData()
{
    account.isRefused = true;  // the server has it no more
    UserLogout();
    if (auto const aside = LocalDataModel::Get<UserAccountData>(); !aside->backupAccount.empty())
    {
        LocalDataModel::DeleteUserDirectory(std::exchange(aside->backupAccount, ""));
        aside->Save();
    }
    Modules::LocalPushNotification::AllClear();
    RuntimeData::DeleteInstance();
    UserData::DeleteInstance();
}

}
