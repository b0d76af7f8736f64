#include "api/AccountApi.h"

#include "api/SyncRecords.h"
#include "data/local/UserAccountData.h"
#include "data/local/UserIdData.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/AttributionManager.h"
#include "data/tracking/EngagementManager.h"
#include "framework/CrashReportManager.h"
#include "framework/KeyFileManager.h"
#include "framework/device/NativePlugin.h"
#include "framework/settings/Config.h"
#include "framework/settings/ProjectSettings.h"
#include "framework/store/LocalDataModel.h"
#include "master/quest/QuestStage.h"
#include "platform/Json.h"
#include "utility/Base64.h"
#include "utility/Compression.h"
#include "utility/Hash.h"

namespace ziz {

using LocalData::UserAccountData, LocalData::UserIdData;

namespace {

std::string NewGuid()
{
    return ToHex(RandomBytes(16));
}

/// What the server enciphers for every installation alike.
Bytes DecipherForAll(std::string_view text)
{
    auto key = KeyFileManager::Get(KeyType::Api);
    if (!key)
        throw CipherError("the key file for the game server is missing");
    return AESExtension::Decrypt(Base64::Decode(text), *key);
}

ResultCode TransferRefusal(std::string_view code)
{
    if (code == "E4000001")
        return ResultCode::TakeoverCodeError;
    if (code == "E4000002")
        return ResultCode::TakeoverExpired;
    if (code == "E4000005")
        return ResultCode::AccountLocked;
    return ResultCode::Fatal;
}

void TellOfNewPlayer()
{
    auto& engagement = Tracking::EngagementManager::Instance();
    engagement.UserAdd();
    if (TutorialManager::Instance().IsEnd())
        return;
    Tracking::AttributionManager::Instance().Track("complete_registration");
    engagement.Track("[Display]tutorial_start");
}

void StoreSystemState(AppInitResponseData const& data)
{
    auto& system = SystemModel::Instance();
    system.isReview = data.review;
    system.SetUrls({.api = data.urlAppApi, .asset = data.urlAsset, .master = data.urlMaster, .information = data.urlInformation,
                    .store = data.urlStore, .strategy = data.urlStrategy, .video = data.urlVideoStreaming, .help = data.urlHelp});
    system.assetVersion = data.assetHash;
    system.masterVersion = data.masterHash;
    system.termsOfServicesVersion = data.termsOfServiceVersion;
    system.masterInfo.clear();
    for (auto const& file : data.masterInfo)
        system.masterInfo.push_back({file.name, file.hash, uint64_t(file.size)});
    ServerConstants::SetConstants(data.serverConstant);
}

}

Task<Reply<AppInitResponseData>> AccountApi::AppInit()
{
    APP_INIT_RQ request{.appVersion = Version::Instance().ApplicationVersion()};
    auto reply = co_await Post<APP_INIT_RES>("app/init", request, NoSession);
    if (!reply)
        co_return {reply.result, nullptr};
    try
    {
        auto json = Deflate::Decompress(DecipherForAll(reply->data));
        auto data = std::make_shared<AppInitResponseData>(FromJson<AppInitResponseData>(AsText(json)));
        StoreSystemState(*data);
        Log("APP_INIT Success: {}", data->urlAppApi);
        co_return {reply.result, data};
    }
    catch (std::exception const& error)
    {
        LogError("The server's start data can't be read. Game and server need the same keys, see docs/protocol.md: {}", error.what());
    }
    co_await Windows().ShowErrorCode("app/init");
    throw Cancelled();
}

Task<Result> AccountApi::UserAdd(std::string name)
{
    auto stored = LocalDataModel::Get<UserIdData>();
    if (name.empty())
        name = account.name.empty() ? "Player01" : account.name;
    USER_ADD_REQ request{.playerName = name, .password = NewGuid(), .uiid = NativePlugin::GetUniqueID(),
                         .tutorialStep = Config::TutorialSkip ? TutorialStep::End : TutorialStep::AppSetup,
                         .termsOfServiceVersion = SystemModel::Instance().termsOfServicesVersion};

    auto reply = co_await Post<USER_ADD_RES>("user/add", request, NoSession);
    if (!reply)
        co_return reply.result;

    stored->userId = reply->playerId;
    stored->password = request.password;
    stored->SaveWithCopy();
    account.name = name;
    SetToken(reply->token, reply->refreshToken, reply->tokenExpiration);
    TutorialManager::Instance().LogIn(request.tutorialStep);
    TellOfNewPlayer();
    co_return reply.result;
}

Task<Result> AccountApi::UserLogin(bool mayBeGone)
{
    auto stored = LocalDataModel::Get<UserIdData>();
    USER_LOGIN_REQ request{.playerId = stored->userId, .password = stored->password, .uiid = NativePlugin::GetUniqueID(),
                           .idfa = NativePlugin::GetIDFA(), .aaid = NativePlugin::GetADID(), .mn = NativePlugin::GetDeviceModel()};
    auto reply = co_await Post<USER_LOGIN_RES>("user/login", request, NoSession | TakesRefusals);

    account.isRefused = false;
    if (reply)
    {
        RememberLogin(*reply.content);
        co_return reply.result;
    }
    if (reply.result.code != ResultCode::Fatal)
        co_return reply.result;

    auto const& code = reply.result.response->code;
    account.isRefused = code == "E4010000";
    if (mayBeGone && (account.isRefused || code == "E4000003" || code == "E4000008"))
        co_return Result::Refused(ResultCode::UserRecordNotFound, code);
    co_await Windows().ShowErrorCode(ShownCode(code));
    throw Cancelled();
}

Task<Result> AccountApi::TestLogin()
{
    auto const stored = LocalDataModel::Get<UserIdData>();
    USER_LOGIN_REQ request{.playerId = stored->userId, .password = stored->password, .uiid = NativePlugin::GetUniqueID()};
    auto login = co_await Post<USER_LOGIN_RES>("user/login", request, NoSession | TakesRefusals);

    account.isRefused = false;
    if (login)
    {
        SetToken(login->token, login->refreshToken, login->tokenExpiration);
        auto const info = co_await Post<USER_INFO_RES>("user/info");
        if (info && info->userStatusData)
            RememberLinks(*info->userStatusData);
        co_return login.result;
    }
    if (login.result.code != ResultCode::Fatal)
        co_return login.result;

    auto const& code = login.result.response->code;
    account.isRefused = code == "E4010000" || code == "E4000003";
    if (account.isRefused)
        co_return login.result;
    co_await Windows().ShowErrorCode(ShownCode(code));
    throw Cancelled();
}

void AccountApi::RememberLinks(data::user::UserStatus const& status)
{
    account.isLinkedApple = status.linkedApple;
    account.isLinkedGoogle = status.linkedGoogle;
    account.isLinkedTwitter = status.linkedTwitter;
}

void AccountApi::RememberLogin(USER_LOGIN_RES const& reply)
{
    SetToken(reply.token, reply.refreshToken, reply.tokenExpiration);
    auto stored = LocalDataModel::Get<UserIdData>();
    auto accounts = LocalDataModel::Get<UserAccountData>();
    accounts->Add(stored->uuid, stored->userId, account.name);
    accounts->Save();
    TutorialManager::Instance().LogIn(reply.tutorialStep);
    CrashReportManager::AddGlobalMetadata(Section::User, "uuid", stored->uuid);
    CrashReportManager::AddGlobalMetadata(Section::User, "userId", stored->userId);
    account.mustAgreeAgain = reply.isNeedTermsOfServiceAgreement;
    Tracking::EngagementManager::Instance().Login();
}

Task<Result> AccountApi::UserAgreementTermsOfServices(int version)
{
    USER_AGREEMENT_TERMS_OF_SERVICE_REQ request{version};
    auto reply = co_await Post<NO_CONTENT>("user/agreement/termsOfService", request, TakesRefusals);
    co_return reply.result;
}

Task<Result> AccountApi::UserDelete()
{
    auto reply = co_await Post<NO_CONTENT>("user/delete");
    if (reply)
        DeleteCurrentUserData();
    co_return reply.result;
}

Task<Result> AccountApi::AppBulkSave(int kind, Bytes data, unsigned flags)
{
    APP_BULK_SAVE_REQ request{kind, Base64::Encode(data)};
    auto reply = co_await Post<NO_CONTENT>("app/bulk/save", request, flags);
    co_return reply.result;
}

Task<std::optional<Bytes>> AccountApi::AppBulkLoad(int kind, unsigned flags)
{
    APP_BULK_LOAD_REQ request{kind};
    auto reply = co_await Post<APP_BULK_LOAD_RES>("app/bulk/load", request, flags);
    co_return reply ? std::optional(Base64::Decode(reply->data)) : std::nullopt;
}

Task<Result> AccountApi::IssueTakeoverCode()
{
    auto reply = co_await Post<USER_TRANSFER_CODE_RES>("user/transfer/info");
    if (reply)
        account.transferCode = reply->transferCode;
    co_return reply.result;
}

std::string const& TakeoverPlayerInfo::questStageLabel() const
{
    return OrDefault(Master::QuestStageMaster::GetById(questStageId)).subtitle;
}

Task<Result> AccountApi::TransfarPreView(std::string playerId, std::string transferCode)
{
    if (playerId.empty() || transferCode.empty())
        co_return Result::Refused(ResultCode::TakeoverCodeError);

    USER_TRANSFER_PREVIEW_REQ request{playerId, transferCode};
    auto reply = co_await Post<USER_TRANSFER_PREVIEW_RES>("user/transfer/preview", request, NoSession | TakesRefusals);
    if (reply)
        account.transferred = reply->transferPlayerInfo;
    else if (reply.result.code == ResultCode::Fatal)
        reply.result.code = TransferRefusal(reply.result.response->code);
    co_return reply.result;
}

Task<Result> AccountApi::TakeoverUser(std::string playerId, std::string transferCode)
{
    LoadAuthInfo();
    USER_TRANSFER_REQ request{.uiid = NativePlugin::GetUniqueID(), .playerId = playerId, .transferCode = transferCode};
    auto reply = co_await Post<USER_TRANSFER_RES>("user/transfer", request, NoSession | TakesRefusals);
    if (!reply)
    {
        if (reply.result.code == ResultCode::Fatal)
            reply.result.code = TransferRefusal(reply.result.response->code);
        co_return reply.result;
    }
    co_return co_await LoginAsTakenOver(*reply.content);
}

Task<Result> AccountApi::LoginAsTakenOver(USER_TRANSFER_RES reply, bool keepsFormer)
{
    auto const former = accountUuid;
    StoreTakenOver(reply);
    account.name = std::exchange(account.transferred, {}).playerName;
    SetToken(reply.token, reply.refreshToken, reply.refreshExpiration);
    auto const login = co_await UserLogin(true);
    if (login)
        keepsFormer ? SetAside(former) : ForgetAccount(former);
    if (login.code != ResultCode::UserRecordNotFound)
        co_return login;

    // A third device was faster.
    auto const lost = accountUuid;
    SelectAccount(former);
    ForgetAccount(lost);
    ResetToken();
    co_return Result::Refused(ResultCode::TakeoverCodeError);
}

/// Its credentials have a folder of their own before it becomes the current account.
void AccountApi::StoreTakenOver(USER_TRANSFER_RES const& reply)
{
    auto const uuid = NewAccountId();
    LocalDataModel::SetCurrentUserAccount(uuid);
    auto stored = LocalDataModel::Get<UserIdData>();
    stored->uuid = uuid;
    stored->userId = reply.playerId;
    stored->password = AsText(DecipherForAll(reply.trnscode));
    stored->SaveWithCopy();
    SelectAccount(uuid);
}

}
