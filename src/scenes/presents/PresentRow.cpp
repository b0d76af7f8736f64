#include "scenes/presents/PresentRow.h"

#include "data/TimeLeft.h"

namespace ziz {

CONTENT_COMPONENT(PresentRow)

data::rt::ItemContainer GoodsIn(UserMail const& present) { return {present.itemType, present.itemId, present.amount}; }

void PresentRow::OnWake()
{
    mailBoxBtn->onClick.Subscribe(*this, [this] { onOpen.Send(shown); });
}

Task<> PresentRow::Show(Present const& present)
{
    constexpr std::chrono::days hurry{1};
    shown = present;
    auto const deadline = present->deadlineDate.Date();
    auto const left = TimeLeftText(deadline);
    title->SetText(present->subject);
    contents->SetText(present->content.empty() ? GoodsIn(*present).Name() : present->content);
    sendDate->SetText(fmt::format("{:%Y/%-m/%-d}", present->sendDate.Date()));
    limitData->SetText(left);
    limitData->SetColor(*ParseColor(deadline - ServerClock::NetworkDate() < hurry ? "bad" : "sand"));
    limitDataObj->SetActive(!present->readFlag && !left.empty());
    accepted->SetActive(present->readFlag);
    next->SetActive(!present->readFlag);
    mailBoxBtn->SetInteractable(!present->readFlag);
    mailBoxItem->Show(GoodsIn(*present));
    co_return;
}

}
