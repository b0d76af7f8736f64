#include "scenes/shop/ShopBuyWindow.h"

#include "app/window/DialogManager.h"
#include "data/guide/Owned.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/shop/TermsWindow.h"
#include "ui/shop/MoneyWindow.h"
#include "ui/shop/Shortage.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(ShopContent)
CONTENT_COMPONENT(ShopBuyWindow)

void ShopContent::Show(std::string name, data::rt::ItemContainer const& thing)
{
    item->Show(thing);
    productName->SetText(std::move(name));
    productValue->SetText("×" + fmt::to_string(thing.amount));
}

void ShopBuyWindow::Prepare(data::rt::ShopOffer wanted)
{
    offer = std::move(wanted);
    title->SetText(offer.name);
    bool const isPass = !offer.terms.empty(), isCounted = offer.adds > 0;
    set->SetActive(!isPass && !isCounted);
    goods->SetActive(isCounted);
    pass->SetActive(isPass);
    if (isCounted)
        ShowGoods();
    else if (isPass)
        ShowTerms();
    else
        ShowContents();
    price->hasCommas = offer.kind == BillingProductKind::Money;
    ownedRow->SetActive(offer.yen == 0);
    if (offer.yen == 0)
        owned->ShowOwned(offer.price);
    ShowTotal();
}

/// Ingots are added up, and then told apart by how they come.
void ShopBuyWindow::ShowContents()
{
    note->SetText(offer.subtitle.empty() ? offer.note : offer.subtitle);
    ExternalResources::ShowOrHide(itemImage, offer.largePicture);
    std::vector<std::pair<std::string, data::rt::ItemContainer>> lines;
    if (offer.kind == BillingProductKind::Dia)
        lines.emplace_back("インゴット", data::rt::ItemContainer(ItemContainerType::Dia, 0, offer.contents[0].amount + offer.contents[1].amount));
    for (size_t i = 0; i < offer.contents.size(); ++i)
    {
        bool const hasTitle = i < offer.titles.size() && !offer.titles[i].empty();
        lines.emplace_back(hasTitle ? offer.titles[i] : offer.contents[i].Name(), offer.contents[i]);
    }
    contents->Show(lines, [](ShopContent& row, auto const& line) { row.Show(line.first, line.second); });
}

void ShopBuyWindow::ShowGoods()
{
    constexpr int mostAtOnce = 99;
    heldCaption->SetText(offer.heldCaption);
    bool const isForMoney = offer.kind == BillingProductKind::Money;
    limitText->SetText(isForMoney && offer.left ? fmt::format("あと {}", *offer.left) : "");
    growth->SetActive(!isForMoney);
    goodsItem->SetActive(!offer.contents.empty());
    if (!offer.contents.empty())
        goodsItem->Show(offer.contents.front());
    ExternalResources::ShowOrHide(goodsImage, offer.picture);
    zizSlider->Initialize(1, std::max(offer.left.value_or(mostAtOnce), 1), 1, [this] { ShowTotal(); });
}

void ShopBuyWindow::ShowTerms()
{
    benefitsText->SetText(offer.note);
    attentionText->SetText(offer.terms);
    ExternalResources::ShowOrHide(passImage, offer.largePicture);
    serviceLinkButton->onClick.Subscribe(*this, [this] { ReadTerms().EndWith(Token()).Forget(); });
    checkBox->SetInteractable(hasReadTerms);
    checkBox->onValueChanged.Subscribe(*this, [this](bool) { ShowTotal(); });
}

/// Nobody agrees to what he hasn't seen to its end.
Task<> ShopBuyWindow::ReadTerms()
{
    auto const answer = co_await DialogManager::OpenError<TermsWindow>("情報", offer.termsPage);
    hasReadTerms |= answer.data.hasReachedEnd;
    checkBox->SetInteractable(hasReadTerms);
}

data::rt::ItemContainer ShopBuyWindow::Total() const
{
    auto total = offer.price;
    total.amount *= Count();
    return total;
}

void ShopBuyWindow::ShowTotal()
{
    int const count = Count();
    int64_t const added = int64_t(offer.adds) * count;
    buyNumText->SetText(fmt::format("{}回", count));
    beforeText->SetText(fmt::to_string(offer.held));
    extNumText->SetText("+" + fmt::to_string(added));
    afterText->SetText(fmt::to_string(offer.held + added));
    purchaseButton->SetText(offer.yen > 0 ? fmt::format("購入する　¥{}", GroupDigits(offer.yen)) : "購入する");
    if (offer.yen == 0)
        price->Show(Total());
    else
        price->SetActive(false);
    purchaseButton->SetInteractable(offer.terms.empty() || checkBox->IsOn());
}

void ShopBuyWindow::OnPressed(WindowResult code)
{
    if (code == WindowResult::Ok)
        Buy().EndWith(Token()).Forget();
    else
        GeneralWindow::OnPressed(code);
}

/// Goods for money wait until the player has bought some. What is missing for others is to be had elsewhere.
Task<> ShopBuyWindow::TellShortage()
{
    auto const total = Total();
    if (offer.kind == BillingProductKind::Money)
    {
        co_await CanPay(total);
        co_return ShowTotal();
    }
    GeneralWindow::OnPressed(WindowResult::Cancel);
    total.itemType == ItemContainerType::Money ? BuyMoney().Forget() : CanPay(total).Forget();
}

Task<> ShopBuyWindow::Buy()
{
    WindowWork const work(*this);
    if (offer.yen == 0 && data::rt::Shortage(Total()) > 0)
        co_return co_await TellShortage();
    int const count = Count();
    result = co_await BuyOffer(offer, count);
    if (result.isDone)
        co_return GeneralWindow::OnPressed(WindowResult::Ok);
    auto const now = data::rt::FindShopOffer(offer.kind, offer.id);
    if (offer.kind == BillingProductKind::Dia || !now || !now->barred.empty())
        GeneralWindow::OnPressed(WindowResult::Cancel);
}

}
