// What the protocol itself sends, beside the records of its operations.
#pragma once

#include "platform/Fields.h"

namespace ziz {

/// The part of a request or reply that belongs to the operation.
template <class T>
struct Content
{
    T content;
    FIELDS(Content, content)
};

/// The body of a request that says nothing.
inline constexpr std::string_view NoContentBody = "{ content: null }";

struct NO_CONTENT
{
    FIELDS(NO_CONTENT)
};

struct MAINTENANCE
{
    std::string message, endStamp;
    FIELDS(MAINTENANCE, message, endStamp)
};

struct USER_REFRESH_TOKEN_REQ
{
    std::string refreshToken;
    FIELDS(USER_REFRESH_TOKEN_REQ, refreshToken)
};

struct USER_REFRESH_TOKEN_RES
{
    std::string token, refreshToken, tokenExpiration;
    FIELDS(USER_REFRESH_TOKEN_RES, token, refreshToken, tokenExpiration)
};

}
