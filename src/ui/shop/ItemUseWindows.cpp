#include "ui/shop/ItemUseWindows.h"

#include "data/TimeLeft.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "utility/Time.h"

namespace ziz {

CONTENT_COMPONENT(ItemUseWindow)
CONTENT_COMPONENT(ItemsUseWindow)

void ItemUseWindow::Prepare(std::shared_ptr<data::rt::Item> used)
{
    constexpr int mostShown = 9999;
    data::rt::ItemContainer const goods{ItemContainerType::Item, used->itemId(), 1};
    end = used->ExpireDate();
    title->SetText(goods.Name());
    textGetCount->SetText(fmt::to_string(std::min(used->amount(), mostShown)));
    textDescription->SetText(goods.Description());
    item->Show(goods);
    expirationObj->SetActive(!TimeLeftText(end).empty());
}

/// On the last day every second counts, and what has expired can't be used any more.
void ItemUseWindow::OnUpdate()
{
    if (!expirationObj->IsActive())
        return;
    constexpr std::chrono::days lastDay{1};
    auto const left = end - ServerClock::NetworkDate();
    bool const isOver = left <= TimeSpan(), isUrgent = left < lastDay;
    textData->SetText(isUrgent && !isOver ? "あと" + CountdownText(left) : TimeLeftText(end));
    textData->SetColor(ParseColor(isUrgent ? "loss" : "sand").value());
    yes->SetInteractable(!isOver);
}

void ItemsUseWindow::Prepare(std::shared_ptr<data::rt::Item> used, int most)
{
    data::rt::ItemContainer const goods{ItemContainerType::Item, used->itemId(), 1};
    title->SetText(goods.Name());
    textGetCount->SetText(fmt::to_string(used->amount()));
    ExternalResources::Show(imageItemImage, PicturePaths::Icon(goods)).Forget();
    m_Slider->Initialize(1, std::max(std::min(most, used->amount()), 1), 1, [this] { ShowCount(); });
}

void ItemsUseWindow::ShowCount()
{
    result.useAmount = m_Slider->SliderValue();
    m_UseCount->SetText(fmt::to_string(result.useAmount));
    m_Message->SetText(fmt::format("選択しているアイテムを{}個使用しますか？", result.useAmount));
}

}
