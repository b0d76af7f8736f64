// What operations about accounts of other services send and receive. The names are those of the protocol.
#pragma once

#include "api/AccountRecords.h"
#include "api/ChangedRecords.h"
#include "platform/Enum.h"

namespace ziz {

/// A service with accounts of its own.
ENUM(SnsKind, Apple, Google, Twitter)

/// What the sign-in is asked with: an address to open, or a text that its answer must repeat.
struct SNS_LINK_RES
{
    std::string nonce;
    std::string url;
    FIELDS(SNS_LINK_RES, nonce, url)
};

/// What a service says of who has signed in there. Each fills what it has.
struct SNS_SIGN_IN
{
    std::string code, idToken;
    std::string oauthVerifier, oauthToken;
    FIELDS(SNS_SIGN_IN, code, idToken, oauthVerifier, oauthToken)
};

/// Names the device that takes the player over, too.
struct SNS_TRANSFER_REQ : SNS_SIGN_IN
{
    int platform = 1;
    std::string uiid;
    std::string password;  ///< only with Twitter's: what the device logs in with from now on
    bool isTransfered = false;
    FIELDS_AFTER(SNS_SIGN_IN, SNS_TRANSFER_REQ, platform, uiid, password, isTransfered)
};

struct SNS_TRANSFER_PREVIEW_RES
{
    TakeoverPlayerInfo transferPlayerInfo;
    FIELDS(SNS_TRANSFER_PREVIEW_RES, transferPlayerInfo)
};

struct SNS_TRANSFER_RES : USER_TRANSFER_RES
{
    bool isTransferred = false;
    FIELDS_AFTER(USER_TRANSFER_RES, SNS_TRANSFER_RES, isTransferred)
};

}
