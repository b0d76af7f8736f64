// What developers ask for to look and to test: players made to order, and goods. Only servers that were started for that answer.
#include "api/AccountRecords.h"
#include "api/DebugRecords.h"
#include "master/item/Item.h"
#include "server/Neighbours.h"
#include "server/Rewards.h"
#include "server/SamplePlayers.h"
#include "server/Wallet.h"
#include "server/operations/Families.h"

namespace server {

namespace {

void CheckIsForDevelopers(Game const& game)
{
    if (!game.mayMisbehave)
        throw Refusal(Code::UnknownPath, "this server is for players");
}

/// The name tells which sample.
USER_ADD_RES Add(Game& game, USER_ADD_REQ const& request)
{
    CheckIsForDevelopers(game);
    constexpr auto samples = NamesOf(Sample());
    auto const sample = std::ranges::find(samples, request.playerName, &EnumName<Sample>::name);
    if (sample == samples.end())
        throw Refusal(Code::UnknownPath, "there is no such sample");

    auto id = game.players.NewId();
    auto data = SamplePlayer(sample->value, id, request.tutorialStep);
    data.termsOfServiceVersion = game.demands.termsOfServiceVersion;
    game.players.Add(id, request.password, data);
    if (int const friends = data.userStatusData.followCount; friends > 0)
        Befriend(game, id, friends);
    return {.playerId = std::to_string(id)};
}

template <class Request>
std::vector<Goods> GoodsIn(Request const& request)
{
    std::vector<Goods> goods;
    for (int id : request.characterId)
        goods.push_back({ItemContainerType::Character, id, 1});
    for (int id : request.zurId)
        goods.push_back({ItemContainerType::Zur, id, 1});
    for (int id : request.weaponId)
        goods.push_back({ItemContainerType::Weapon, id, 1});
    for (size_t i = 0; i < request.itemId.size(); ++i)
        goods.push_back({ItemContainerType::Item, request.itemId[i], i < request.itemCount.size() ? request.itemCount[i] : 1});
    std::ranges::copy(request.goods, std::back_inserter(goods));
    return goods;
}

ChangedRecords Setup(Player& player, DEBUG_SETUP_REQ const& request)
{
    CheckIsForDevelopers(player.game);
    for (auto const& goods : GoodsIn(request))
        GiveOrSend(player.data, goods);
    auto& status = player.data.userStatusData;
    status.diaFree += request.diaFree;
    status.diaPaid += request.diaPaid;
    GiveMoney(player.data, request.money);
    return {};
}

ChangedRecords SendMails(Player& player, DEBUG_MAIL_SEND_REQ const& request)
{
    CheckIsForDevelopers(player.game);
    for (auto const& goods : GoodsIn(request))
    {
        auto& mail = Send(player.data, goods, {"開発用の贈り物", "試しに送った品です。"});
        if (!request.deadlineDate.empty())
            mail.deadlineDate = ServerDate(ServerClock::Parse(request.deadlineDate));
    }
    return {};
}

}

Operations DeveloperOperations()
{
    static constexpr Operation operations[] = {
        On<Add>("sample/add"),
        On<Setup>("debug/setup"),
        On<SendMails>("debug/mail/send"),
    };
    return operations;
}

}
