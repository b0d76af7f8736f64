// Accounts of other services by which a player finds his own again.
#include "api/LinkRecords.h"
#include "api/SignIn.h"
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
    auto const nonce = game.links.NewNonce();
    return {nonce, fmt::format("{}/signin?nonce={}", game.url, nonce)};
}

/// Who has signed in. Refuses an answer that the service has not given to a question of this server.
std::string UserOf(Game& game, SnsKind service, SNS_SIGN_IN const& signedIn)
{
    auto const& nonce = service == SnsKind::Twitter ? signedIn.oauthToken : signedIn.code;
    auto const& token = service == SnsKind::Twitter ? signedIn.oauthVerifier : signedIn.idToken;
    auto const user = SignIn::ReadToken(token, service, nonce, game.key);
    if (!user || !game.links.HasNonce(nonce))
        throw Refusal(Code::Malformed, "the sign-in is not valid");
    return *user;
}

int64_t PlayerOf(Game& game, SnsKind service, SNS_SIGN_IN const& signedIn)
{
    if (auto const player = game.links.Find(service, UserOf(game, service, signedIn)))
        return *player;
    throw Refusal(Code::UnknownPlayer, "this account belongs to no player");
}

template <SnsKind service>
ChangedRecords Link(Player& player, SNS_SIGN_IN const& request)
{
    auto& links = player.game.links;
    auto const user = UserOf(player.game, service, request);
    if (auto const owner = links.Find(service, user); owner && *owner != player.id)
        throw Refusal(Code::AlreadyLinked, "this account belongs to another player");
    links.Store(service, user, player.id);
    LinkedFlag(player.data.userStatus, service) = true;
    return {};
}

template <SnsKind service>
ChangedRecords Unlink(Player& player)
{
    player.game.links.Remove(service, player.id);
    LinkedFlag(player.data.userStatus, service) = false;
    return {};
}

template <SnsKind service>
SNS_TRANSFER_PREVIEW_RES PreviewLinked(Game& game, SNS_SIGN_IN const& request)
{
    return {Preview(game, PlayerOf(game, service, request))};
}

/// Each sign-in takes an account over only once.
template <SnsKind service>
USER_TRANSFER_RES TakeOver(Game& game, SNS_SIGN_IN const& request)
{
    auto const player = PlayerOf(game, service, request);
    game.links.DropNonce(service == SnsKind::Twitter ? request.oauthToken : request.code);
    return HandOver(game, player);
}

}

Operations LinkOperations()
{
    using enum SnsKind;
    static constexpr Operation operations[] = {
        On<Question>("apple/auth"),   On<Question>("google/auth"),   On<Question>("twitter/auth"),
        On<Question>("apple/link"),   On<Question>("google/link"),   On<Question>("twitter/link"),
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
