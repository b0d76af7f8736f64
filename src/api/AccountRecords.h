// What account operations send and receive. The names are those of the protocol.
#pragma once

#include "api/ProtocolRecords.h"
#include "data/system/ServerConstants.h"
#include "data/user/ServerDate.h"

namespace ziz {

struct APP_INIT_RQ
{
    int platform = 1;
    std::string appVersion;
    FIELDS(APP_INIT_RQ, platform, appVersion)
};

struct APP_INIT_RES
{
    std::string data;  ///< an enciphered AppInitResponseData
    FIELDS(APP_INIT_RES, data)
};

struct AppInitResponseData
{
    struct MasterInfo
    {
        std::string name, hash;
        int64_t size = 0;
        FIELDS(MasterInfo, name, hash, size)
    };

    bool needUpdateApp = false;
    std::string urlStore, urlAppApi, urlMaster, urlAsset, urlInformation, urlHelp, urlStrategy, urlVideoStreaming, masterHash, assetHash;
    bool review = false;
    std::vector<MasterInfo> masterInfo;
    ServerConstants serverConstant;
    int termsOfServiceVersion = 0;
    FIELDS(AppInitResponseData, needUpdateApp, urlStore, urlAppApi, urlMaster, urlAsset, urlInformation, urlHelp, urlStrategy,
           urlVideoStreaming, masterHash, assetHash, review, masterInfo, serverConstant, termsOfServiceVersion)
};

struct USER_LOGIN_REQ
{
    std::string playerId, password, uiid, idfa, aaid;
    int platform = 1;
    std::string mn;
    FIELDS(USER_LOGIN_REQ, playerId, password, uiid, idfa, aaid, platform, mn)
};

struct USER_LOGIN_RES
{
    std::string token, refreshToken, tokenExpiration;
    int tutorialStep = 0;
    bool isNeedTermsOfServiceAgreement = false;
    int termsOfServiceVersion = 0;
    FIELDS(USER_LOGIN_RES, token, refreshToken, tokenExpiration, tutorialStep, isNeedTermsOfServiceAgreement, termsOfServiceVersion)
};

struct USER_ADD_REQ
{
    std::string playerName, password;
    int platform = 1;
    std::string uiid, pushNotificationId = "PUSH1";
    int tutorialStep = 0, termsOfServiceVersion = 0;
    FIELDS(USER_ADD_REQ, playerName, password, platform, uiid, pushNotificationId, tutorialStep, termsOfServiceVersion)
};

struct USER_ADD_RES
{
    std::string playerId, token, refreshToken, tokenExpiration;
    FIELDS(USER_ADD_RES, playerId, token, refreshToken, tokenExpiration)
};

struct USER_AGREEMENT_TERMS_OF_SERVICE_REQ
{
    int termsOfServiceVersion = 0;
    FIELDS(USER_AGREEMENT_TERMS_OF_SERVICE_REQ, termsOfServiceVersion)
};

struct TakeoverPlayerInfo
{
    std::string playerName;
    int playerLevel = 0, questStageId = 0;

    /// The name of that stage; empty if there is none.
    std::string const& questStageLabel() const;

    FIELDS(TakeoverPlayerInfo, playerName, playerLevel, questStageId)
};

struct USER_TRANSFER_PREVIEW_REQ
{
    std::string playerId, transferCode;
    FIELDS(USER_TRANSFER_PREVIEW_REQ, playerId, transferCode)
};

struct USER_TRANSFER_PREVIEW_RES
{
    TakeoverPlayerInfo currentPlayerInfo, transferPlayerInfo;
    FIELDS(USER_TRANSFER_PREVIEW_RES, currentPlayerInfo, transferPlayerInfo)
};

struct USER_TRANSFER_REQ
{
    int platform = 1;
    std::string uiid, playerId, transferCode;
    FIELDS(USER_TRANSFER_REQ, platform, uiid, playerId, transferCode)
};

struct USER_TRANSFER_RES
{
    std::string playerId, trnscode, token, refreshToken, refreshExpiration;
    FIELDS(USER_TRANSFER_RES, playerId, trnscode, token, refreshToken, refreshExpiration)
};

struct USER_TRANSFER_CODE_RES
{
    std::string transferCode;
    data::user::ServerDate expiration;
    FIELDS(USER_TRANSFER_CODE_RES, transferCode, expiration)
};

struct APP_BULK_SAVE_REQ
{
    int kind = 0;
    std::string data;
    FIELDS(APP_BULK_SAVE_REQ, kind, data)
};

struct APP_BULK_LOAD_REQ
{
    int kind = 0;
    FIELDS(APP_BULK_LOAD_REQ, kind)
};

struct APP_BULK_LOAD_RES
{
    int kind = 0;
    std::string data;
    FIELDS(APP_BULK_LOAD_RES, kind, data)
};

}
