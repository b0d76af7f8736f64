// Accounts of other services by which a player finds his own again.
#include "api/LinkRecords.h"
#include "framework/settings/ProjectSettings.h"
#include "server/HandOver.h"
#include "server/operations/Families.h"

namespace server {

namespace {

bool& LinkedFlag(UserStatus& status, SnsKind service)
{
    bool* const flags[] = {&status.linkedApple, &status.linkedGoogle, &status.linkedTwitter};
    return *flags[int(service)];
}

SNS_LINK_RES Question(Game& game)
{
    if (!game.mayMisbehave && ProjectSettings::Instance().signInUrl.empty())
        throw Refusal(Code::Malformed, "nobody says here who has signed in");
    auto const nonce = game.links.NewNonce();
    return {nonce, fmt::format("{}/Twitter?oauth_token={}", game.signIns.url, nonce)};
}

SNS_LINK_RES QuestionToLink(Player& player)
{
    return Question(player.game);
}

/// What this game is called at the service.
std::string ClientId(SnsKind service)
{
    return service == SnsKind::Google ? KeyInfo::Instance().Read(&KeyInfo::googleClientId) : "";
}

/// Who has signed in, as the service itself says. Refuses what is no answer to a question of this server.
SignInService::SignedIn Check(Game& game, SnsKind service, SNS_SIGN_IN const& answer)
{
    bool const isTwitter = service == SnsKind::Twitter;
    auto const signedIn = game.signIns.Read(isTwitter ? answer.oauthVerifier : answer.idToken);
    bool const isValid = signedIn && signedIn->service == service && signedIn->clientId == ClientId(service) && game.links.HasNonce(signedIn->nonce)
        && (!isTwitter || answer.oauthToken == signedIn->nonce) && (service != SnsKind::Apple || answer.code == signedIn->code);
    if (!isValid)
        throw Refusal(Code::Malformed, "the sign-in is not valid");
    return *signedIn;
}

int64_t PlayerOf(Game& game, SignInService::SignedIn const& signedIn)
{
    if (auto const player = game.links.Find(signedIn.service, signedIn.user))
        return *player;
    throw Refusal(Code::UnknownPlayer, "this account belongs to no player");
}

template <SnsKind service>
ChangedRecords Link(Player& player, SNS_SIGN_IN const& request)
{
    auto& links = player.game.links;
    auto const signedIn = Check(player.game, service, request);
    if (auto const owner = links.Find(service, signedIn.user); owner && *owner != player.id)
        throw Refusal(Code::AlreadyLinked, "this account belongs to another player");
    links.DropNonce(signedIn.nonce);
    links.Store(service, signedIn.user, player.id);
    LinkedFlag(player.data.userStatusData, service) = true;
    return {};
}

template <SnsKind service>
ChangedRecords Unlink(Player& player)
{
    player.game.links.Remove(service, player.id);
    LinkedFlag(player.data.userStatusData, service) = false;
    return {};
}

template <SnsKind service>
SNS_TRANSFER_PREVIEW_RES PreviewLinked(Game& game, SNS_SIGN_IN const& request)
{
    return {Preview(game, PlayerOf(game, Check(game, service, request)))};
}

/// Each sign-in takes an account over only once.
template <SnsKind service>
SNS_TRANSFER_RES TakeOver(Game& game, SNS_TRANSFER_REQ const& request)
{
    auto const signedIn = Check(game, service, request);
    auto const player = PlayerOf(game, signedIn);
    game.links.DropNonce(signedIn.nonce);
    return {HandOver(game, player, request.password), true};
}

}

Operations LinkOperations()
{
    using enum SnsKind;
    static constexpr Operation operations[] = {
        On<Question>("apple/auth"),   On<Question>("google/auth"),   On<Question>("twitter/auth"),
        On<QuestionToLink>("apple/link"), On<QuestionToLink>("google/link"), On<QuestionToLink>("twitter/link"),
        On<Link<Apple>>("apple/authBack"), On<Link<Google>>("google/authBack"), On<Link<Twitter>>("twitter/authBack"),
        On<Link<Apple>>("apple/linkBack"),
        On<Link<Google>>("google/linkBack"),
        On<Link<Twitter>>("twitter/linkBack"),
        On<TakeOver<Apple>>("apple/transfer"),
        On<TakeOver<Google>>("google/transfer"),
        On<TakeOver<Twitter>>("twitter/transfer"),
        On<PreviewLinked<Apple>>("apple/transfer/preview"),
        On<PreviewLinked<Google>>("google/transfer/preview"),
        On<PreviewLinked<Twitter>>("twitter/transfer/preview"),
        On<Unlink<Apple>>("apple/unlink"),
        On<Unlink<Google>>("google/unlink"),
        On<Unlink<Twitter>>("twitter/unlink"),
    };
    return operations;
}

}
