#include "ui/Tabs.h"

namespace ziz {

CONTENT_COMPONENT(TabToggle)
CONTENT_COMPONENT(TabToggleController)

void TabToggleController::Initialize(int startIndex, Callback wanted)
{
    callback = std::move(wanted);
    changes.clear();
    auto& group = Object().GetOrAdd<ToggleGroup>();
    for (auto* tab : Tabs())
    {
        tab->group = group;
        changes.push_back(tab->onValueChanged.Subscribe([this, tab](bool) { Choose(*tab); }));
    }
    SetActiveTab(startIndex);
}

std::vector<TabToggle*> TabToggleController::Tabs() const
{
    auto tabs = Object().GetAllInChildren<TabToggle>(true);
    std::erase_if(tabs, [this](auto const* tab) { return tab->Object().Parent()->template GetInParents<TabToggleController>() != this; });
    return tabs;
}

void TabToggleController::SetActiveTab(int index)
{
    auto tabs = Tabs();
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
