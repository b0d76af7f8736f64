#include "ui/Tabs.h"

#include "app/backkey/BackKeyManager.h"
#include "data/local/UserUIData.h"
#include "framework/store/LocalDataModel.h"
#include "ui/kit/Label.h"

namespace ziz {

CONTENT_COMPONENT(TabToggle)
CONTENT_COMPONENT(TabToggleController)
CONTENT_COMPONENT(TabController)

void TabToggleController::Initialize(int startIndex, Callback wanted)
{
    callback = std::move(wanted);
    changes.clear();
    auto& group = Object().GetOrAdd<ToggleGroup>();
    for (auto const& [index, tab] : Tabs())
    {
        tab->group = group;
        changes.push_back(tab->onValueChanged.Subscribe([this, index, tab](bool) { Choose(index, *tab); }));
    }
    currentIndex = None;
    SetActiveTab(startIndex);
    before.clear();
}

std::map<int, Toggle*> TabToggleController::Tabs() const
{
    auto toggles = Object().GetAllInChildren<Toggle>(true);
    std::erase_if(toggles, [this](auto const* toggle) { return toggle->Object().Parent()->template GetInParents<TabToggleController>() != this; });

    std::map<int, Toggle*> tabs;
    for (auto* toggle : toggles)
        if (auto const* number = toggle->Object().Get<TabToggle>())
            tabs.emplace(number->tabIndex, toggle);
    if (tabs.empty())
        for (auto* toggle : toggles)
            tabs.emplace(int(tabs.size()), toggle);
    return tabs;
}

void TabToggleController::SetActiveTab(int index)
{
    auto tabs = Tabs();
    auto tab = tabs.find(index);
    if (tab == tabs.end())
        return LogError("There is no tab {} in {}", index, Object().name);
    tab->second->SetIsOnWithoutNotify(true);
    Choose(index, *tab->second);
}

void TabToggleController::Choose(int index, Toggle const& tab)
{
    if (!tab.IsOn() || index == currentIndex)
        return;
    auto previous = std::exchange(currentIndex, index);
    before.push_back(previous);
    if (!memory.empty())
        LocalDataModel::Get<LocalData::UserUIData>()->SetLastTab(memory, index);
    callback(currentIndex, previous);
}

int TabToggleController::Remember(std::string name, int first)
{
    memory = std::move(name);
    int const last = LocalDataModel::Get<LocalData::UserUIData>()->LastTab(memory, first);
    auto const tabs = Tabs();
    auto const tab = tabs.find(last);
    return tab != tabs.end() && tab->second->Object().IsActiveSelf() ? last : first;
}

bool TabToggleController::GoBack()
{
    if (before.empty())
        return false;
    auto rest = before;
    rest.pop_back();
    SetActiveTab(before.back());
    before = std::move(rest);
    return true;
}

void TabToggleController::TakeBackKey()
{
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::Screen, [this] { return GoBack(); });
}

void TabToggleController::SetBadge(int index, std::string text)
{
    Tabs().at(index)->Object().FindDeep("badge")->Get<Label>()->SetText(std::move(text));
}

void TabController::Initialize(int startIndex, TabToggleController::Callback wanted)
{
    callback = std::move(wanted);
    touches.clear();
    for (auto const* tab : Object().GetAllInChildren<TabToggle>(true))
        touches.push_back(tab->Object().Get<Button>()->onClick.Subscribe([this, index = tab->tabIndex] { Choose(index); }));
    Choose(startIndex);
}

void TabController::Choose(int index)
{
    auto const tabs = Object().GetAllInChildren<TabToggle>(true);
    if (std::ranges::count(tabs, index, &TabToggle::tabIndex) == 0)
        return;
    for (auto const* tab : tabs)
        tab->Object().Get<Button>()->SetInteractable(tab->tabIndex != index);
    callback(index, std::exchange(currentIndex, index));
}

}
