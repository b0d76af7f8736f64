// The account's records on this device: which one is current, and the copies put aside.
#include "api/AccountApi.h"

#include "data/local/CurrentUserData.h"
#include "data/local/UserAccountData.h"
#include "data/local/UserIdData.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace ziz {

using LocalData::CurrentUserData, LocalData::UserAccountData, LocalData::UserIdData;

void AccountApi::SelectAccount(std::string_view uuid)
{
    accountUuid = uuid;
    LocalDataModel::SetCurrentUserAccount(uuid);
}

/// The account that was current, if only the record that says so is lost.
static std::optional<std::string> FindAccount()
{
    auto const& known = LocalDataModel::Get<UserAccountData>()->accountList;
    if (known.empty() || !LocalDataModel::WasDamaged<CurrentUserData>())
        return std::nullopt;
    return known.back().uuid;
}

bool AccountApi::LoadAuthInfo()
{
    auto current = LocalDataModel::Get<CurrentUserData>();
    if (current->uuid.empty())
    {
        current->uuid = FindAccount().value_or(ToHex(RandomBytes(16)));
        current->SaveWithCopy();
    }
    SelectAccount(current->uuid);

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
    return LocalDataModel::WasDamaged<UserIdData>() && LocalDataModel::Get<UserIdData>()->userId.empty();
}

bool AccountApi::HasAcount() const
{
    return !accountUuid.empty() && LocalDataModel::Get<UserIdData>()->HasAcount();
}

void AccountApi::UserLogout()
{
    if (!account.isLinkedGoogle && !account.isLinkedTwitter && !account.isRefused)
        BackupGuestAccount();

    auto accounts = LocalDataModel::Get<UserAccountData>();
    accounts->Remove(accountUuid);
    accounts->Save();
    if (!accountUuid.empty())
        LocalDataModel::DeleteAll(LoadDirectoryType::UserDirectory);
    auto current = LocalDataModel::Get<CurrentUserData>();
    current->uuid.clear();
    current->Save();
    LoadAuthInfo();
    ResetToken();
}

void AccountApi::DeleteCurrentUserData()
{
    UserLogout();
    if (LocalDataModel::HasUserDirectory(LocalDataModel::Backup))
        LocalDataModel::DeleteUserDirectory(LocalDataModel::Backup);
    auto accounts = LocalDataModel::Get<UserAccountData>();
    accounts->backupAccount.clear();
    accounts->Save();
    account = {};
    RuntimeData::DeleteInstance();
    UserData::DeleteInstance();
}

namespace {

/// Copies the current account's records aside and notes whose they are.
void PutAside(std::string_view copy, std::string UserAccountData::*owner)
{
    auto stored = LocalDataModel::Get<UserIdData>();
    if (stored->uuid.empty())
        return;
    LocalDataModel::CopyUserDirectory(stored->uuid, copy);
    auto accounts = LocalDataModel::Get<UserAccountData>();
    (*accounts).*owner = stored->uuid;
    accounts->Save();
}

/// Brings the records back and gives whose they are; nothing if none were put aside.
std::string BringBack(std::string_view copy, std::string UserAccountData::*owner)
{
    auto accounts = LocalDataModel::Get<UserAccountData>();
    auto uuid = (*accounts).*owner;
    if (uuid.empty())
        return uuid;
    LocalDataModel::CopyUserDirectory(copy, uuid);
    auto current = LocalDataModel::Get<CurrentUserData>();
    current->uuid = uuid;
    current->Save();
    ((*accounts).*owner).clear();
    accounts->Save();
    LocalDataModel::DeleteUserDirectory(copy);
    return uuid;
}

}

void AccountApi::BackupGuestAccount() { PutAside(LocalDataModel::Backup, &UserAccountData::backupAccount); }
void AccountApi::CopyTmpAccount() { PutAside(LocalDataModel::Temp, &UserAccountData::tempAccount); }

void AccountApi::RestoreGuestAccount()
{
    if (!BringBack(LocalDataModel::Backup, &UserAccountData::backupAccount).empty())
        LoadAuthInfo();
}

void AccountApi::RestoreTmpAccount()
{
    if (!BringBack(LocalDataModel::Temp, &UserAccountData::tempAccount).empty())
        LoadAuthInfo();
}

void AccountApi::RemoveTmpAccount()
{
    auto accounts = LocalDataModel::Get<UserAccountData>();
    if (accounts->tempAccount.empty())
        return;
    accounts->tempAccount.clear();  // the one that was taken over stays
    accounts->Save();
    LocalDataModel::DeleteUserDirectory(LocalDataModel::Temp);
}

}
