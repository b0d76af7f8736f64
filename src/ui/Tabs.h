// A bar of tabs: toggles of which one is on.
#pragma once

#include "platform/ui/Toggle.h"

namespace ziz {

class TabToggle : public Toggle
{
public:
    int tabIndex = 0;

    FIELDS_AFTER(Toggle, TabToggle, tabIndex)
};

/// Above its tabs. A bar below one of them has tabs of its own.
class TabToggleController : public Widget
{
public:
    static constexpr int None = -1;
    using Callback = std::function<void(int index, int previous)>;

    /// Calls back for the first tab at once, and then for each change. Again if tabs have come or gone.
    void Initialize(int startIndex, Callback callback);
    void SetActiveTab(int index);
    /// As if the present tab had just been chosen.
    void UpdateTab() { callback(currentIndex, None); }

private:
    std::vector<TabToggle*> Tabs() const;
    void Choose(TabToggle const& tab);

    Callback callback;
    std::vector<Subscription> changes;
    int currentIndex = None;
};

}
