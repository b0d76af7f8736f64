#include "scenes/gacha/DrawButton.h"

#include "data/guide/GachaPrice.h"
#include "data/system/ServerConstants.h"
#include "scenes/gacha/Draw.h"

namespace ziz {

CONTENT_COMPONENT(DrawButton)

/// What the player should know before he presses it.
static std::string NoteOn(data::rt::Gacha const& gacha, data::rt::GachaPrice const& price, int count)
{
    if (!price.CanPay() && price.unit.itemType == ItemContainerType::ZurPoint)
        return fmt::format("あと{}ポイント", price.cost - price.held);
    if (IsFirstDraw())
        return "SR以上 1人確定";
    if (count < 10 || gacha.master.gachaType == GachaType::Normal)
        return "";
    return gacha.master.gachaType == GachaType::SSR ? "SSR 1人確定" : "SR以上 1人確定";
}

void DrawButton::OnWake() { button->OnClick(*this, &DrawButton::DrawNow); }

Task<> DrawButton::DrawNow() { return Draw(gachaId, count); }

void DrawButton::Show(data::rt::Gacha const& gacha, int wanted, std::string label)
{
    gachaId = gacha.master.id;
    count = wanted;
    auto const counts = data::rt::DrawCounts(gacha.master, ServerConstants::Instance().gachaTicket10);
    SetActive(std::ranges::count(counts, count) > 0 && (count > 1 || !IsFirstDraw()));
    auto const cost = data::rt::PriceOf(gacha, count);
    bool const isFree = cost.cost == 0 || IsFirstDraw();
    button->SetText(isFree ? label + " 無料" : std::move(label));
    price->SetActive(!isFree);
    if (!isFree)
        price->Show(cost.unit);
    note->SetText(NoteOn(gacha, cost, count));
}

}
