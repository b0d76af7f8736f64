// The buttons by which the player filters a list, sorts it and turns it round.
#pragma once

#include "data/local/UserFilterData.h"
#include "data/local/UserSortData.h"
#include "platform/ui/Button.h"

namespace ziz {

/// On `kit/ListBar`. What he chooses is kept; a lamp tells that the list doesn't show all.
class ListBar : public Component
{
public:
    /// By the names of `UserFilterData::Get` and `UserSortData::Get`. Without a filter there is no button for it. A list that turns to
    /// other things may use other settings.
    void Use(std::string_view filter, std::string_view sort);

    LocalData::FilterData& Filter() const { return *filter; }
    LocalData::SortData const& Sort() const { return *sort; }

    /// The list looks different now: show it from its start.
    Event<> onChange;

    /// Another list may have changed the same settings.
    void ShowSetting();

    bool keptKeyAscends = false;  ///< after the sort window, if it leaves the list sorted by the same as before

private:
    void OnWake() override;
    void Change();
    Task<> ChooseSort();
    Task<> ChooseFilter();
    void TurnOrder();
    void Turn(CommonSortOrderType order);

    std::shared_ptr<LocalData::FilterData> filter = std::make_shared<LocalData::FilterData>();
    std::shared_ptr<LocalData::SortData> sort;
    Ref<Button> filterButton, sortButton, orderButton;

    FIELDS(ListBar, keptKeyAscends, filterButton, sortButton, orderButton)
};

}
