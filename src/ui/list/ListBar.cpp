#include "ui/list/ListBar.h"

#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "platform/content/ContentFile.h"
#include "platform/ui/Image.h"
#include "ui/ListWindows.h"

namespace ziz {

CONTENT_COMPONENT(ListBar)

namespace {

Image& IconOf(Button const& button)
{
    return *button.Object().Find("icon")->Get<Image>();
}

}

void ListBar::OnWake()
{
    filterButton->OnClick(*this, &ListBar::ChooseFilter);
    sortButton->OnClick(*this, &ListBar::ChooseSort);
    orderButton->onClick.Subscribe(*this, [this] { TurnOrder(); });
}

void ListBar::Use(std::string_view filterName, std::string_view sortName)
{
    filterButton->SetActive(!filterName.empty());
    filter = filterName.empty() ? std::make_shared<LocalData::FilterData>() : LocalData::UserFilterData::Get(filterName);
    sort = LocalData::UserSortData::Get(sortName);
    ShowSetting();
}

void ListBar::ShowSetting()
{
    bool const isFiltered = !filter->criteria.empty() && filter->IsChanged();
    sortButton->SetText(std::string(sort->Labels()[size_t(sort->index)]));
    IconOf(*orderButton).SetSprite(Sprite::Load(ContentPath(sort->IsAscending() ? "icons/up.png" : "icons/down.png")));
    IconOf(*filterButton).SetColor(ParseColor(isFiltered ? "lamp" : "sand").value());
}

void ListBar::Change()
{
    ShowSetting();
    onChange.Send();
}

Task<> ListBar::ChooseSort()
{
    SoundUtility::PlaySE(SEType::SortButton);
    int const key = sort->index;
    auto const answer = co_await DialogManager::Open<SortWindow>(sort);
    if (keptKeyAscends && sort->index == key)
        Turn(CommonSortOrderType::Ascending);
    else if (answer == WindowResult::Ok)
        Change();
}

Task<> ListBar::ChooseFilter()
{
    SoundUtility::PlaySE(SEType::FilterButton);
    auto const answer = co_await DialogManager::Open<FilterWindow>(filter);
    if (answer == WindowResult::Ok)
        Change();
}

void ListBar::TurnOrder()
{
    SoundUtility::PlaySE(SEType::SortOrderButton);
    Turn(sort->IsAscending() ? CommonSortOrderType::Descending : CommonSortOrderType::Ascending);
}

void ListBar::Turn(CommonSortOrderType order)
{
    sort->sortOrderType = order;
    sort->Save();
    Change();
}

}
