// Why the server doesn't do what it was asked.
#pragma once

#include "Common.h"

namespace server {

/// Thrown by operations; nothing of what they did is stored. The first three digits of the code are the HTTP status.
struct Refusal : std::runtime_error
{
    Refusal(std::string_view code, std::string const& reason) : runtime_error(reason), code(code) {}
    std::string_view code;
};

namespace Code {

inline constexpr std::string_view Success = "I0000000";
inline constexpr std::string_view TokenExpired = "I0005500";
inline constexpr std::string_view Maintenance = "I0009000";

inline constexpr std::string_view Malformed = "E4000000";
inline constexpr std::string_view WrongText = "E4000001";      ///< a name that is too long, a transfer code that is not right
inline constexpr std::string_view CodeExpired = "E4000002";
inline constexpr std::string_view UnknownPlayer = "E4000003";
inline constexpr std::string_view NotEnough = "E4000006";      ///< of what it costs
inline constexpr std::string_view SoldOut = "E4000007";        ///< the player has had his share
inline constexpr std::string_view AlreadyLinked = "E4000004";
inline constexpr std::string_view UnreadablePlayer = "E4000008";
inline constexpr std::string_view NotLoggedIn = "E4010000";
inline constexpr std::string_view UnknownPath = "E4040000";
inline constexpr std::string_view ServerFailed = "E5000000";
inline constexpr std::string_view DiskFull = "E5070000";

}

}
