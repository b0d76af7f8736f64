#include "data/guide/GachaPrice.h"

#include "data/runtime/RuntimeData.h"

namespace data::rt {

GachaPrice PriceOf(Gacha const& gacha, int draws)
{
    constexpr int Ten = 10;
    auto const& status = RuntimeData::Instance()->userStatus;
    int const count = draws > 1 ? Ten : 1;
    auto const price = int64_t(gacha.master.price);
    auto const ticket = gacha.Ticket();
    int const tickets = ticket ? ticket->amount() : 0;
    auto const byTicket = [&](int needed) -> GachaPrice { return {needed, tickets, {ItemContainerType::Item, ticket ? ticket->itemId() : 0, needed}}; };

    switch (gacha.master.billingType)
    {
    case GachaBillingType::Dia:
    case GachaBillingType::PickupTicket:
        if (tickets >= count)
            return byTicket(count);
        return {price * count, status.Dia(), {ItemContainerType::Dia, 0, int(price) * count}};
    case GachaBillingType::DiaPaid: return {price * count, status->diaPaid, {ItemContainerType::DiaPaid, 0, int(price) * count}};
    case GachaBillingType::Ticket: return byTicket(1);
    case GachaBillingType::ZUR: return {price, status->zurPoint, {ItemContainerType::ZurPoint, 0, int(price)}};
    default: return {};
    }
}

std::vector<int> DrawCounts(Master::GachaRecord const& gacha, int ticketForTen)
{
    if (gacha.billingType == GachaBillingType::ZUR)
        return {1};
    if (gacha.billingType == GachaBillingType::Ticket)
        return {gacha.Ticket() == ticketForTen ? 10 : 1};
    bool const isFree = gacha.billingType == GachaBillingType::Free || gacha.billingType == GachaBillingType::StepUpTerminate;
    if (isFree || gacha.stepUpId > 0 || gacha.drawLimit > 0)
        return {10};
    return {1, 10};
}

}
