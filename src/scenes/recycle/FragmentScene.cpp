#include "scenes/recycle/FragmentScene.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/window/DialogManager.h"
#include "data/runtime/GeneralItem.h"
#include "platform/content/Template.h"
#include "scenes/recycle/RecycleWindow.h"

namespace ziz {

namespace {

/// How many general ones come for each; those that are general themselves bring none.
int ExchangeRate(data::rt::Item const& item)
{
    return item.MasterRow().itemKind == ItemKind::Fragment ? item.MasterRow().param_3 : 0;
}

}

void FragmentView::Open()
{
    header->ShowPurse({{ItemContainerType::Item, data::rt::ExchangedFragment, 1}});
    clearButton->onClick.Subscribe(*this, [this] { parts->Clear(); });
    exchangeButton->OnClick(*this, &FragmentView::Exchange);
    parts->onChange.Subscribe(*this, [this] { Show(); });
    for (auto const& rarity : rarities)
        rarity->onValueChanged.Subscribe(*this, [this](bool) { ShowParts(); });
    ShowParts();
}

void FragmentView::ShowParts()
{
    parts->Offer(&ExchangeRate, [this](data::rt::Item const& item) { return rarities.at(size_t(item.MasterRow().rarity) - size_t(Rarity::N))->IsOn(); });
}

void FragmentView::Show() { gain->SetText("+" + fmt::to_string(parts->Worth())); }

Task<> FragmentView::Exchange()
{
    if (parts->Worth() == 0)
        co_return;
    data::rt::ItemContainer const gained(ItemContainerType::Item, data::rt::ExchangedFragment, parts->Worth());
    std::string question = "機体の欠片を消費して機体の汎用欠片を獲得しますか？";
    auto const answer = co_await DialogManager::Open<RecycleWindow>(std::move(question), gained, parts->Chosen().front().itemId);
    if (answer != WindowResult::Ok)
        co_return;
    std::vector<ZurPart> given;
    for (auto const& part : parts->Chosen())
        given.push_back({part.itemId, part.amount});
    auto const reply = co_await Api<UnitApi>().ZURPartsExchange(std::move(given));
    if (reply)
        parts->Clear();
}

Task<> FragmentScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    LoadTemplate<FragmentView>("recycle/Fragments", Object()).Open();
    co_return;
}

Task<> FragmentScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback(false);
    co_return;
}

}
