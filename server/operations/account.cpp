// Players come, log in, move to another device and go.
#include "server/HandOver.h"
#include "server/Neighbours.h"
#include "server/NewPlayer.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"

namespace server {

namespace {

constexpr size_t minPasswordLength = 32;

USER_ADD_RES Add(Game& game, USER_ADD_REQ const& request)
{
    if (request.password.size() < minPasswordLength)
        throw Refusal(Code::Malformed, fmt::format("a password has at least {} characters", minPasswordLength));
    CheckText(request.playerName, 1, maxNameLength);
    CheckTutorialStep(request.tutorialStep);

    auto id = game.players.NewId();
    auto data = NewPlayer(id, request.playerName, request.tutorialStep);
    data.termsOfServiceVersion = request.termsOfServiceVersion;
    Database::KeepForSure();  // the device will know this player from now on
    game.players.Add(id, request.password, data);
    game.follows.SetName(id, request.playerName);
    Welcome(game, id);
    auto session = game.sessions.Open(id);
    return {std::to_string(id), session.token, session.refreshToken, DateText(session.refreshExpires)};
}

USER_LOGIN_RES Login(Game& game, USER_LOGIN_REQ const& request)
{
    auto id = ParsePlayerId(request.playerId);
    auto const password = game.players.Check(id, request.password);
    if (password == Players::Password::Wrong)
        throw Refusal(Code::NotLoggedIn, "the password is wrong");
    if (password == Players::Password::New)
        FinishHandOver(game, id);

    auto const data = game.players.Get(id);
    auto session = game.sessions.Open(id);
    return {.token = session.token, .refreshToken = session.refreshToken, .tokenExpiration = DateText(session.refreshExpires),
            .tutorialStep = data->tutorialStep,
            .isNeedTermsOfServiceAgreement = data->termsOfServiceVersion < game.demands.termsOfServiceVersion,
            .termsOfServiceVersion = game.demands.termsOfServiceVersion};
}

USER_REFRESH_TOKEN_RES RefreshToken(SessionHolder& holder, USER_REFRESH_TOKEN_REQ const& request)
{
    if (holder.session.isReplaced || request.refreshToken != holder.session.refreshToken)
        throw Refusal(Code::NotLoggedIn, "the player must log in");
    auto session = holder.game.sessions.Replace(holder.session);
    return {session.token, session.refreshToken, DateText(session.refreshExpires)};
}

NO_CONTENT AgreeToTerms(Player& player, USER_AGREEMENT_TERMS_OF_SERVICE_REQ const& request)
{
    if (request.termsOfServiceVersion < 1 || request.termsOfServiceVersion > player.game.demands.termsOfServiceVersion)
        throw Refusal(Code::Malformed, "there are no terms of this version");
    player.data.termsOfServiceVersion = request.termsOfServiceVersion;
    return {};
}

/// The session stays until it expires, so that a repeated request is answered too.
NO_CONTENT Delete(Player& player)
{
    player.game.transferCodes.Remove(player.id);
    player.game.players.Remove(player.id);
    player.game.sessions.StopRefreshing(player.id);
    player.game.follows.Forget(player.id);
    player.game.links.Forget(player.id);
    player.game.rankings.Forget(player.id);
    return {};
}

USER_TRANSFER_CODE_RES IssueTransferCode(Player& player)
{
    auto const issued = player.game.transferCodes.Issue(player.id);
    return {issued.code, ServerDate(AsDate(issued.expires))};
}

USER_TRANSFER_PREVIEW_RES PreviewTransfer(Game& game, USER_TRANSFER_PREVIEW_REQ const& request)
{
    auto id = ParsePlayerId(request.playerId);
    game.transferCodes.Check(id, request.transferCode);
    return {.transferPlayerInfo = Preview(game, id)};
}

USER_TRANSFER_RES Transfer(Game& game, USER_TRANSFER_REQ const& request)
{
    auto id = ParsePlayerId(request.playerId);
    game.transferCodes.Check(id, request.transferCode);
    return HandOver(game, id);
}

}

Operations AccountOperations()
{
    static constexpr Operation operations[] = {
        On<Add>("user/add"),
        On<Login>("user/login"),
        On<RefreshToken>("user/token/refresh"),
        On<AgreeToTerms>("user/agreement/termsOfService"),
        On<Delete>("user/delete"),
        On<IssueTransferCode>("user/transfer/info"),
        On<PreviewTransfer>("user/transfer/preview"),
        On<Transfer>("user/transfer"),
    };
    return operations;
}

}
