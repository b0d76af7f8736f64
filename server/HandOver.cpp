#include "server/HandOver.h"

#include "utility/Hash.h"

namespace server {

std::string DateText(int64_t unixSeconds)
{
    return ServerClock::ToText(DateTime::FromUnix(std::chrono::seconds(unixSeconds)) + ServerClock::Ahead());
}

USER_TRANSFER_RES HandOver(Game& game, int64_t player)
{
    auto const password = ToHex(RandomBytes(16));
    game.players.SetPassword(player, password);
    game.transferCodes.Remove(player);
    game.sessions.CloseAll(player);
    auto const session = game.sessions.Open(player);
    return {std::to_string(player), AESExtension::EncryptText(password, game.key), session.token, session.refreshToken,
            DateText(session.refreshExpires)};
}

TakeoverPlayerInfo Preview(Game& game, int64_t player)
{
    auto const data = game.players.Get(player);
    return {.playerName = data->userStatus.playerName, .playerLevel = data->userStatus.playerLevel, .questStageId = data->userQuestStatus.lastQuestStageId};
}

}
