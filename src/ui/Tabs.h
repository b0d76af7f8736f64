// A bar of tabs: toggles of which one is on, such as copies of `kit/Tab`.
#pragma once

#include "platform/ui/Toggle.h"

namespace ziz {

/// On a toggle or a button: its number in the bar. If no toggle of a bar has one, all count, in their order.
class TabToggle : public Component
{
public:
    int tabIndex = 0;

    FIELDS(TabToggle, tabIndex)
};

/// Above its tabs. A bar below one of them has tabs of its own.
class TabToggleController : public Widget
{
public:
    static constexpr int None = std::numeric_limits<int>::min();
    using Callback = std::function<void(int index, int previous)>;

    /// Calls back for the first tab at once, and then for each change. Again if tabs have come or gone.
    void Initialize(int startIndex, Callback callback);
    void SetActiveTab(int index);
    int Current() const { return currentIndex; }

    /// Before `Initialize`: the device keeps the chosen tab by this name. Gives the last one, or `first`.
    int Remember(std::string name, int first);
    /// To the tab before. False if there is none.
    bool GoBack();
    /// The back key does so, too.
    void TakeBackKey();

    /// "3" or "!" on a tab, in its `badge`. Empty: none.
    void SetBadge(int index, std::string text);
    /// As if the present tab had just been chosen.
    void UpdateTab() { callback(currentIndex, None); }

private:
    /// By their numbers.
    std::map<int, Toggle*> Tabs() const;
    void Choose(int index, Toggle const& tab);

    Callback callback;
    std::vector<Subscription> changes;
    std::vector<int> before;
    std::string memory;
    int currentIndex = None;
};

/// Above tabs that are buttons: the chosen one can't be pressed.
class TabController : public Component
{
public:
    /// Calls back for the first tab at once, and then for each touch.
    void Initialize(int startIndex, TabToggleController::Callback callback);
    void Choose(int index);

private:
    TabToggleController::Callback callback;
    std::vector<Subscription> touches;
    int currentIndex = TabToggleController::None;
};

}
