#include "scenes/presents/PresentRow.h"

#include "data/runtime/GeneralItem.h"
#include "data/system/ServerClock.h"

namespace ziz {

CONTENT_COMPONENT(PresentRow)

data::rt::ItemContainer GoodsIn(UserMail const& present) { return {present.itemType, present.itemId, present.amount}; }

void ShowGoods(ItemIcon& icon, UserMail const& present)
{
    icon.Show(GoodsIn(present));
    if (present.itemId == data::rt::ExchangedFragment)
        icon.Object().Get<Image>()->SetAlpha(0);
}

/// In its largest whole unit.
static std::string LimitText(TimeSpan left)
{
    using namespace std::chrono;
    if (left >= days(100))
        return "残り99日+";
    if (left >= days(1))
        return fmt::format("残り{}日", floor<days>(left).count());
    if (left >= hours(1))
        return fmt::format("残り{}時間", floor<hours>(left).count());
    return left >= minutes(1) ? fmt::format("残り{}分", floor<minutes>(left).count()) : "残り1分未満";
}

void PresentRow::OnWake()
{
    mailBoxBtn->onClick.Subscribe(*this, [this] { onOpen.Send(shown); });
}

Task<> PresentRow::Show(Present const& present)
{
    constexpr std::chrono::days hurry{1};
    shown = present;
    auto const deadline = present->deadlineDate.Date();
    auto const left = deadline - ServerClock::NetworkDate();
    title->SetText(present->subject);
    contents->SetText(present->content);
    sendDate->SetText(fmt::format("{:%Y/%-m/%-d}", present->sendDate.Date()));
    limitData->SetText(LimitText(left));
    limitData->SetColor(*ParseColor(left < hurry ? "bad" : "sand"));
    limitDataObj->SetActive(!present->readFlag && deadline != DateTime());
    accepted->SetActive(present->readFlag);
    next->SetActive(!present->readFlag);
    mailBoxBtn->SetInteractable(!present->readFlag);
    ShowGoods(*mailBoxItem, *present);
    co_return;
}

}
