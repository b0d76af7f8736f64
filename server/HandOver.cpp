#include "server/HandOver.h"

#include "utility/Hash.h"

namespace server {

DateTime AsDate(int64_t unixSeconds)
{
    return DateTime::FromUnix(std::chrono::seconds(unixSeconds)) + ServerClock::Ahead();
}

std::string DateText(int64_t unixSeconds)
{
    return ServerClock::ToText(AsDate(unixSeconds));
}

USER_TRANSFER_RES HandOver(Game& game, int64_t player, std::string password)
{
    if (password.empty())
        password = ToHex(RandomBytes(16));
    game.players.OfferPassword(player, password);
    auto const session = game.sessions.Open(player);
    return {std::to_string(player), AESExtension::EncryptText(password, game.key), session.token, session.refreshToken,
            DateText(session.refreshExpires)};
}

void FinishHandOver(Game& game, int64_t player)
{
    Database::KeepForSure();
    game.players.TakeNewPassword(player);
    game.transferCodes.Remove(player);
    game.sessions.CloseAll(player);
}

TakeoverPlayerInfo Preview(Game& game, int64_t player)
{
    auto const data = game.players.Get(player);
    auto const& status = data->userStatusData;
    return {.playerName = status.playerName, .playerLevel = status.playerLevel, .questStageId = data->userQuestStatus.lastQuestStageId};
}

}
