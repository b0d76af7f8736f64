// Draws by chance, and what their points buy.
#include "api/GachaRecords.h"
#include "data/guide/GachaPrice.h"
#include "master/character/Character.h"
#include "server/Belongings.h"
#include "server/GachaOdds.h"
#include "server/Missions.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "server/operations/Checks.h"
#include "server/operations/Families.h"
#include "utility/Cipher.h"
#include "utility/Hash.h"

namespace server {

namespace {

constexpr int ten = 10;

/// No date if it never ends.
DateTime EndOf(PlayerData const& player, Master::GachaRecord const& gacha)
{
    if (gacha.limitedRegistrationDuration > 0)
        return player.joined + std::chrono::seconds(gacha.limitedRegistrationDuration);
    return gacha.ignoreEndDate == 1 ? DateTime() : gacha.EndDate();
}

bool IsOver(PlayerData const& player, Master::GachaRecord const& gacha)
{
    auto const end = EndOf(player, gacha);
    return end != DateTime() && end <= ServerClock::NetworkDate();
}

/// Of gachas that follow each other in steps only the next one is open.
bool IsOpen(PlayerData const& player, Master::GachaRecord const& gacha)
{
    auto const steps = player.gachaSteps.find(gacha.stepUpId);
    bool const isNext = gacha.stepUpId == 0 || gacha.stepUpCount == (steps == player.gachaSteps.end() ? 1 : steps->second + 1);
    return isNext && gacha.StartDate() <= ServerClock::NetworkDate() && !IsOver(player, gacha);
}

bool MayDraw(PlayerData const& player, Master::GachaRecord const& gacha)
{
    auto const draws = player.gachaDraws.find(gacha.id);
    return gacha.drawLimit == 0 || draws == player.gachaDraws.end() || draws->second < gacha.drawLimit;
}

GACHA_NEW_INFO_RES Info(PlayerView const& player)
{
    GACHA_NEW_INFO_RES reply{.userGachaExchangePointData = player.data.userGachaExchangePointData.data,
                             .userGachaExchangeTimes = player.data.userGachaExchangeTimes.data,
                             .userRegistrationDate = ServerDate(player.data.joined)};
    auto gachas = Master::GachaMaster::Where([&](auto const& gacha) { return IsOpen(player.data, gacha) && MayDraw(player.data, gacha); });
    std::ranges::stable_sort(gachas, std::greater(), &Master::GachaRecord::priority);
    for (auto const* gacha : gachas)
    {
        reply.gachaData.push_back(gacha->id);
        reply.gachaProbabilities.push_back(GachaOdds(*gacha).Tell());
    }
    return reply;
}

int64_t Held(PlayerData const& player, int itemId)
{
    auto const item = player.userItemData.Get(itemId);
    return item ? item->amount : 0;
}

/// Tickets go before dia where both will do.
void PayDraw(Player& player, Master::GachaRecord const& gacha, int count)
{
    auto& data = player.data;
    auto const& constants = player.game.constants;
    auto payTicketOrDia = [&](int ticket) {
        if (Held(data, ticket) >= count)
            PayItem(data, ticket, count);
        else
            Pay(data, BillingType::Dia, int64_t(gacha.price) * count);
    };
    switch (gacha.billingType)
    {
    case GachaBillingType::Dia: return payTicketOrDia(constants.gachaTicket1);
    case GachaBillingType::PickupTicket: return payTicketOrDia(constants.pickupTicket);
    case GachaBillingType::DiaPaid: return Pay(data, BillingType::DiaPaid, int64_t(gacha.price) * count);
    case GachaBillingType::Ticket: return PayItem(data, gacha.Ticket() > 0 ? gacha.Ticket() : constants.gachaTicket1, 1);
    case GachaBillingType::ZUR: return PayZurPoints(data, gacha.price);
    case GachaBillingType::Free:
    case GachaBillingType::StepUpTerminate: return;
    }
}

std::vector<Master::GachaLineupRecord const*> DrawRows(Master::GachaRecord const& gacha, int count)
{
    GachaOdds const odds(gacha);
    std::vector<Master::GachaLineupRecord const*> rows;
    for (int i = 1; i <= count; ++i)
        rows.push_back(&odds.Draw(i == ten));
    return rows;
}

std::shared_ptr<UserGachaResultItem> ResultOf(PlayerData const& player, Master::GachaLineupRecord const& row)
{
    auto result = std::make_shared<UserGachaResultItem>();
    result->characterId = row.characterId;
    result->zurId = row.zurId;
    result->weaponId = row.weaponId;
    if (row.characterId != 0)
    {
        auto const& master = Master::OrDefault(Master::CharacterMaster::GetById(row.characterId, 1));
        result->itemId = master.gachaItemId;
        result->itemAmount = master.gachaItemAmount;
        result->isNew = !player.userCharacterData.First(&UserCharacter::characterId, row.characterId);
    }
    else
        result->isNew = !player.userZurData.First(&UserZur::zurId, row.zurId);
    return result;
}

Goods GoodsOf(Master::GachaLineupRecord const& row)
{
    if (row.characterId != 0)
        return {ItemContainerType::Character, row.characterId, 1};
    if (row.zurId != 0)
        return {ItemContainerType::Zur, row.zurId, 1};
    return {ItemContainerType::Weapon, row.weaponId, 1};
}

/// Where the points of a gacha buy something, each thing that it gives brings one.
UserGachaResultData GiveDrawn(PlayerData& player, int gachaId, std::vector<Master::GachaLineupRecord const*> const& rows)
{
    UserGachaResultData drawn;
    for (auto const* row : rows)
    {
        drawn.gachaResults.push_back(ResultOf(player, *row));
        GiveOrSend(player, GoodsOf(*row), MailSender::Gacha);
    }
    Count(player, Deed::Draw, int(rows.size()));
    if (Master::GachaExchangeItemsMaster::GetByGachaId(gachaId).empty())
        return drawn;

    drawn.exchangePointResult = int(rows.size());
    auto points = player.userGachaExchangePointData.GetOrAdd(gachaId);
    points->id = gachaId;
    points->userId = player.userStatusData.id;
    points->exchangePointCount += drawn.exchangePointResult;
    return drawn;
}

/// A draw that gives only one, or only ten, does so whatever is asked for.
int CountFor(Player const& player, Master::GachaRecord const& gacha, int wanted)
{
    auto const counts = data::rt::DrawCounts(gacha, player.game.constants.gachaTicket10);
    int const count = wanted > 1 ? ten : 1;
    return std::ranges::count(counts, count) > 0 ? count : counts.front();
}

GACHA_LAST_RES LastDraw(PlayerView const& player) { return player.data.lastDraw; }

GACHA_NEW_DRAW_RES DrawGacha(Player& player, GACHA_NEW_DRAW_REQ const& request)
{
    auto const& gacha = Known<Master::GachaMaster>(request.gachaId);
    auto& data = player.data;
    if (!IsOpen(data, gacha))
        throw Refusal(Code::Malformed, "this gacha is not open");
    if (!MayDraw(data, gacha))
        throw Refusal(Code::SoldOut, "the player may not draw here again");

    CheckTutorialStep(request.tutorialStep);
    data.tutorialStep = std::max(data.tutorialStep, request.tutorialStep);
    int const count = CountFor(player, gacha, request.gachaCount);
    PayDraw(player, gacha, count);
    int const draws = ++data.gachaDraws[gacha.id];
    if (gacha.stepUpId != 0)
        data.gachaSteps[gacha.stepUpId] = gacha.stepUpCount;

    GACHA_NEW_DRAW_RES reply;
    reply.gachaDrawResult = GiveDrawn(data, gacha.id, DrawRows(gacha, count));
    reply.remainingTenSpins = gacha.drawLimit > 0 ? gacha.drawLimit - draws : 0;
    data.lastDraw = {gacha.id, count, ServerClock::NetworkDate(), reply.gachaDrawResult};
    return reply;
}

void CheckIsAtFirstDraw(PlayerData const& player)
{
    if (player.tutorialDraw.isAccepted || player.tutorialStep != TutorialStep::Gacha)
        throw Refusal(Code::SoldOut, "the tutorial's draw is not now");
}

/// It costs nothing. The player may draw ten again as often as he likes before he accepts, and accepts once.
TUTORIAL_GACHA_DRAW_RES DrawInTutorial(Player& player, GACHA_NEW_DRAW_REQ const& request)
{
    CheckIsAtFirstDraw(player.data);
    auto gacha = Known<Master::GachaMaster>(request.gachaId);
    auto& draw = player.data.tutorialDraw;
    if (gacha.id != TutorialManager::GetTutorialGachaId())
        throw Refusal(Code::Malformed, "the tutorial draws from another gacha");

    gacha.gachaType = GachaType::SR;  // for a squad of four, and someone to look forward to
    draw = {.code = ToHex(RandomBytes(16)), .gachaId = gacha.id};
    TUTORIAL_GACHA_DRAW_RES reply{.drawCode = draw.code};
    for (auto const* row : DrawRows(gacha, ten))
    {
        auto const result = ResultOf(player.data, *row);
        result->isNew = result->isNew && std::ranges::count(draw.lineupIds, row->id) == 0;
        draw.lineupIds.push_back(row->id);
        reply.gachaDrawResult.gachaResults.push_back(result);
    }
    return reply;
}

GACHA_NEW_DRAW_RES AcceptInTutorial(Player& player, TUTORIAL_GACHA_ACCEPT_REQ const& request)
{
    CheckIsAtFirstDraw(player.data);
    auto& draw = player.data.tutorialDraw;
    if (draw.code.empty() || draw.code != request.drawCode)
        throw Refusal(Code::Malformed, "there is no such draw");
    CheckTutorialStep(request.tutorialStep);

    draw.isAccepted = true;
    player.data.tutorialStep = std::max(player.data.tutorialStep, request.tutorialStep);
    std::vector<Master::GachaLineupRecord const*> rows;
    for (int id : draw.lineupIds)
        rows.push_back(&Known<Master::GachaLineupMaster>(id));
    GACHA_NEW_DRAW_RES reply;
    reply.gachaDrawResult = GiveDrawn(player.data, draw.gachaId, rows);
    return reply;
}

GACHA_NEW_DRAW_RES Redeem(Player& player, GACHA_NEW_EXCHANGE_REDEEM_REQ const& request)
{
    auto const& offer = Known<Master::GachaExchangeItemsMaster>(request.exchangeId);
    auto& data = player.data;
    if (IsOver(data, Known<Master::GachaMaster>(offer.gachaId)))
        throw Refusal(Code::Malformed, "the points of this gacha have ended with it");
    auto points = data.userGachaExchangePointData.GetOrAdd(offer.gachaId);
    auto exchange = data.userGachaExchangeTimes.GetOrAdd(offer.id);
    if (offer.gachaId != request.gachaId || points->exchangePointCount < offer.price)
        throw Refusal(Code::NotEnough, "the player has too few points of this gacha");
    if (offer.exchangelimit > 0 && exchange->redeemedCount >= offer.exchangelimit)
        throw Refusal(Code::SoldOut, "the player has had his share of this");

    points->exchangePointCount -= offer.price;
    exchange->gachaId = offer.gachaId;
    exchange->redeemedCount += 1;

    GACHA_NEW_DRAW_RES reply;
    if (offer.itemId != 0)
    {
        Goods const item{ItemContainerType::Item, offer.itemId, offer.quantity};
        auto result = std::make_shared<UserGachaResultItem>();
        result->itemId = item.itemId;
        result->itemAmount = item.amount;
        reply.gachaDrawResult.gachaResults = {result};
        Give(data, item);
        return reply;
    }
    Master::GachaLineupRecord const unit{.characterId = offer.characterId, .zurId = offer.zurId};
    reply.gachaDrawResult.gachaResults = {ResultOf(data, unit)};
    GiveOrSend(data, GoodsOf(unit), MailSender::Gacha);
    return reply;
}

/// The points of a gacha end with it.
ChangedRecords DropExpiredPoints(Player& player)
{
    for (auto const& points : player.data.userGachaExchangePointData.data)
        if (auto const* gacha = Master::GachaMaster::GetById(points->gachaId); !gacha || IsOver(player.data, *gacha))
            points->exchangePointCount = 0;
    return {};
}

}

Operations GachaOperations()
{
    static constexpr Operation operations[] = {
        On<DropExpiredPoints>("exchange/expired"),
        On<Redeem>("exchange/redeem"),
        On<DrawGacha>("gacha/draw"),
        On<Info>("gacha/info"),
        On<LastDraw>("gacha/last"),
        On<AcceptInTutorial>("gacha/tutorial/accept"),
        On<DrawInTutorial>("gacha/tutorial/draw"),
    };
    return operations;
}

}
