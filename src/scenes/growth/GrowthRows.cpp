#include "scenes/growth/GrowthRows.h"

#include "data/runtime/RuntimeData.h"
#include "ui/details/Details.h"

namespace ziz {

using data::rt::ItemContainer;

CONTENT_COMPONENT(ChangeRow)
CONTENT_COMPONENT(MaterialRow)
CONTENT_COMPONENT(SpendRow)
CONTENT_COMPONENT(FragmentSplit)

namespace {

int Owned(int itemId) { return RuntimeData::Instance()->itemData.getItemNum(itemId); }

}

void ChangeRow::Show(data::rt::ValueChange const& change)
{
    label->SetText(change.name);
    before->SetText(change.before);
    next->SetActive(!change.before.empty());
    after->SetText(change.after);
    after->SetColor(ParseColor(change.before == change.after ? "mist" : "good").value());
}

void MaterialRow::OnWake()
{
    item->tellsMore = false;
    item->Object().GetOrAdd<Button>().onClick.Subscribe(*this, [this] { ShowNeeded(shown); });
}

void MaterialRow::Show(ItemContainer const& price)
{
    ShowItem(price);
    share->Show(price);
}

void MaterialRow::Show(data::rt::FragmentNeed const& need)
{
    ShowItem({ItemContainerType::Item, need.own, need.amount});
    share->Show(need.Owned(), need.amount);
}

void MaterialRow::ShowItem(ItemContainer const& needed)
{
    shown = needed;
    item->Show({needed.itemType, needed.itemId, 1});
    itemName->SetText(needed.Name());
}

void SpendRow::OnWake()
{
    stepper->onChange.Subscribe(*this, [this] {
        shown.count = stepper->Count();
        ShowCount();
        onChange.Send();
    });
}

void SpendRow::Show(Spending const& spending)
{
    ItemContainer const one(ItemContainerType::Item, spending.itemId, 1);
    if (shown.itemId != spending.itemId)
        item->Show(one);
    shown = spending;
    itemName->SetText(one.Name());
    stepper->Set(shown.count, shown.least, shown.most);
    ShowCount();
}

void SpendRow::ShowCount()
{
    int const owned = Owned(shown.itemId);
    note->SetText(shown.note + (shown.tellsOwned ? fmt::format("所持 {}", owned) : fmt::format("残り{}個", owned - shown.count)));
    chosen->SetActive(shown.count > 0);
}

void FragmentSplit::OnWake()
{
    own->onChange.Subscribe(*this, [this] { isFilled ? Choose(Own()) : ShowCounts(Own(), General()); });
    general->onChange.Subscribe(*this, [this] { isFilled ? Choose(need.amount - General()) : ShowCounts(Own(), General()); });
}

void FragmentSplit::Show(data::rt::FragmentNeed const& wanted)
{
    need = wanted;
    Choose(need.amount);
}

void FragmentSplit::ShowNone(data::rt::FragmentNeed const& wanted)
{
    need = wanted;
    isFilled = false;
    ShowCounts(0, 0);
}

/// No more than are needed.
void FragmentSplit::ShowCounts(int ownCount, int generalCount)
{
    own->Show({.itemId = need.own, .count = ownCount, .most = std::min(Owned(need.own), need.amount - generalCount)});
    general->Show({.itemId = need.general, .count = generalCount, .most = std::min(Owned(need.general), need.amount - ownCount)});
    given->Show(ownCount + generalCount, need.amount);
    onChange.Send();
}

/// What is missing of one kind is taken of the other.
void FragmentSplit::Choose(int ownCount)
{
    int const mostOwn = std::min(Owned(need.own), need.amount), mostGeneral = std::min(Owned(need.general), need.amount);
    int const leastOwn = std::min(need.amount - mostGeneral, mostOwn);
    ownCount = std::clamp(ownCount, leastOwn, mostOwn);
    int const generalCount = std::min(need.amount - ownCount, mostGeneral);
    own->Show({.itemId = need.own, .count = ownCount, .least = leastOwn, .most = mostOwn, .tellsOwned = true});
    int const leastGeneral = std::min(need.amount - mostOwn, mostGeneral);
    general->Show({.itemId = need.general, .count = generalCount, .least = leastGeneral, .most = mostGeneral, .tellsOwned = true});
    given->Show(ownCount + generalCount, need.amount);
}

}
