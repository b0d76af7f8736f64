#include "ui/Tabs.h"

namespace ziz {

void TabToggleController::Initialize(int startIndex, Callback wanted)
{
    bool isFirst = !callback;
    callback = std::move(wanted);
    auto& group = Object().GetOrAdd<ToggleGroup>();
    for (auto* tab : isFirst ? Object().GetAllInChildren<TabToggle>(true) : std::vector<TabToggle*>())
    {
        tab->group = group;
        tab->onValueChanged.Subscribe(*this, [this, tab](bool) { Choose(*tab); });
    }
    SetActiveTab(startIndex);
}

void TabToggleController::SetActiveTab(int index)
{
    auto tabs = Object().GetAllInChildren<TabToggle>(true);
    auto tab = std::ranges::find(tabs, index, &TabToggle::tabIndex);
    if (tab == tabs.end())
        return LogError("There is no tab {} in {}", index, Object().name);
    (*tab)->SetIsOnWithoutNotify(true);
    Choose(**tab);
}

void TabToggleController::Choose(TabToggle const& tab)
{
    if (!tab.IsOn() || tab.tabIndex == currentIndex)
        return;
    auto previous = std::exchange(currentIndex, tab.tabIndex);
    callback(currentIndex, previous);
}

}
