// What a server operation answers.
#pragma once

#include "platform/Enum.h"
#include "platform/Fields.h"

namespace ziz {

ENUM(ResultCode,
     Success, Maintenance, Fatal, Cancel, NotEnoughDia, NotEnoughMoney, NotEnoughItem, TimesOfLimit, TakeoverExpired,
     TakeoverCodeError, AccountLocked, IllegalTextError, SnsAlreadylinked, UserRecordNotFound)

/// The head of every reply.
struct CommonResponse
{
    std::string code;       ///< "I0000000" is success; errors begin with "E"
    std::string message;
    std::string timestamp;
    std::string masterHash;
    std::string assetHash;
    bool isShopMaintenance = false;
    bool isVuverorMaintenance = false;

    bool IsSuccess() const { return code == "I0000000"; }
    bool IsMaintenance() const { return code == "I0009000"; }
    bool IsTokenExpired() const { return code == "I0005500"; }

    /// As a server would write it that has nothing to say.
    static CommonResponse Success();

    FIELDS(CommonResponse, code, message, timestamp, masterHash, assetHash, isShopMaintenance, isVuverorMaintenance)
};

struct VersionResponse : CommonResponse
{
    std::string version;

    FIELDS_AFTER(CommonResponse, VersionResponse, version)
};

/// "E4010000" as the player sees it: "401-0000".
std::string ShownCode(std::string_view code);

struct Result
{
    ResultCode code = ResultCode::Success;
    std::string error;
    std::shared_ptr<std::string const> text;  ///< the reply as it came, or null
    std::shared_ptr<CommonResponse const> response;
    std::shared_ptr<void const> content;
    Type const* contentType = nullptr;

    /// The server did what it was asked.
    explicit operator bool() const { return code == ResultCode::Success; }

    /// The reply proper, for who knows its type; or null.
    template <class T>
    T const* Content() const { return contentType == &TypeOf<T> ? static_cast<T const*>(content.get()) : nullptr; }

    static Result Refused(ResultCode code, std::string error = {}) { return {.code = code, .error = std::move(error)}; }
};

/// The result with its content at hand: `reply->characters`.
template <class T>
struct Reply
{
    Result result;
    std::shared_ptr<T const> content;

    explicit operator bool() const { return bool(result); }
    T const* operator->() const { return content.get(); }
};

}
