// A player's account: from the first start to the login, to another device, and to its end.
#pragma once

#include "api/AccountRecords.h"
#include "api/ApiClient.h"
#include "platform/Bytes.h"

namespace data::user { struct UserStatus; }

namespace ziz {

/// What is known of the current account beside its stored record.
struct AccountState
{
    std::string name;
    bool isLinkedApple = false, isLinkedGoogle = false, isLinkedTwitter = false;
    bool mustAgreeAgain = false;  ///< the terms of service have changed since the player agreed
    bool isRefused = false;       ///< it is another device's by now, or the server has it no more
    TakeoverPlayerInfo transferred;
    std::string transferCode;     ///< with which the player can take his data to another device; the one that was issued last
};

class AccountApi : public virtual ApiClient
{
public:
    AccountState account;

    /// Learns the server's addresses, versions and constants. `needUpdateApp` is in the reply's content.
    Task<Reply<AppInitResponseData>> AppInit();

    /// Makes a player for this device and logs him in.
    Task<Result> UserAdd(std::string name);
    /// `mayBeGone`: if this device has lost its account, the caller tells the player what he can do. The answer is UserRecordNotFound.
    Task<Result> UserLogin(bool mayBeGone);
    /// Learns whether the server still knows the account, and what it is linked to. Nothing here changes by it.
    Task<Result> TestLogin();
    Task<Result> UserAgreementTermsOfServices(int version);
    Task<Result> UserDelete();

    /// `account.transferCode`.
    Task<Result> IssueTakeoverCode();
    Task<Result> TransfarPreView(std::string playerId, std::string transferCode);
    /// Replaces this device's account by another one, whose old device keeps it until this one has logged in.
    Task<Result> TakeoverUser(std::string playerId, std::string transferCode);

    /// Data of any kind that the server keeps for the player. With `InBackground` it may fail unseen, with `TakesRefusals` the caller tells why.
    Task<Result> AppBulkSave(int kind, Bytes data, unsigned flags = Usual);
    Task<std::optional<Bytes>> AppBulkLoad(int kind, unsigned flags = Usual);

    /// Gives the device an account id if it has none. True if its player is known to the server.
    bool LoadAuthInfo();
    bool HasAcount() const;
    /// There are traces of an account, but what it logs in with can't be read any more.
    bool IsAccountLost() const;
    /// Puts the account aside and is ready for another one. One that can be had back by its link, or is another device's by now, is forgotten.
    void UserLogout();
    /// The same, when the server has told which of them it is.
    Task<> UserLogoutWithTest();
    /// Goes back to the account that was put aside last. False if there is none.
    bool RestoreGuestAccount();

protected:
    /// Nothing else leads back to the current player.
    bool IsGuest() const;
    /// The device forgets its former account once the new one has logged in, or puts it aside.
    Task<Result> LoginAsTakenOver(USER_TRANSFER_RES reply, bool keepsFormer = false);
    void RememberLinks(data::user::UserStatus const& status);

private:
    void RememberLogin(USER_LOGIN_RES const& reply);
    void StoreTakenOver(USER_TRANSFER_RES const& reply);
    static std::string NewAccountId();
    void SelectAccount(std::string_view uuid);
    void ForgetAccount(std::string const& uuid);
    void SetAside(std::string const& uuid);
    void DeleteCurrentUserData();
};

}
