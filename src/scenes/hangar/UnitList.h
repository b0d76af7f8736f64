// A list of the player's pilots, ZURs or weapons, which he sorts and filters. What differs is data.
#pragma once

#include "platform/ui/Toggle.h"
#include "scenes/hangar/ListedUnits.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/list/ListBar.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

class UnitList : public Component
{
public:
    struct Kind
    {
        std::string_view filter, sort;     ///< the settings
        std::string_view cell;
        ListAxis axis = ListAxis::Horizontal;
        int lanes = 0;                     ///< as many as fit
        glm::vec2 spacing{28, 16};
    };
    using Source = std::function<std::vector<ListedUnit>(ListSetting const&)>;

    /// The source is asked again whenever the player's records or his settings change.
    void Prepare(Kind const& kind, Source source);
    void Refresh();
    void ShowFromStart();

    /// Of those that are listed, in their order.
    std::vector<int64_t> const& Ids() const { return ids; }

    /// What there is to do while the player looks or chooses; a list may have other modes.
    void ShowUsual(bool isShown);
    void ShowStandard();

    /// What he should know of his choice, and that he can hold his finger on a unit.
    void ShowNote(std::string text);
    void ShowHoldHint() { holdHint->SetActive(true); }

    Event<int64_t> onTap, onHold;
    Ref<ScreenHeader> header;
    Ref<ListBar> listBar;

private:
    void ListenToCells(std::string_view cell);
    void ChooseDisplay(size_t chosen);

    Source source;
    std::vector<int64_t> ids;
    int display = 0;

    std::vector<Ref<Toggle>> displays;     ///< other things that the cells can show
    std::vector<Ref<SceneObject>> usual;
    Ref<RecyclingList> cells;
    Ref<Text> note;
    Ref<SceneObject> nothing, holdHint;

    FIELDS(UnitList, header, listBar, displays, usual, cells, note, nothing, holdHint)
};

/// One in which units can be protected.
class LockingList : public UnitList
{
public:
    /// A tap is meant to lock.
    bool IsLocking() const { return lockButton->IsOn(); }
    /// While he locks, the player doesn't see these buttons of the header.
    void PrepareLocks(std::vector<std::string_view> waysOut = {});
    void EndLocking() { lockButton->SetIsOn(false); }
    void OfferLocks(bool isOffered) { lockButton->SetActive(isOffered); }

private:
    Ref<Toggle> lockButton;
    Ref<SceneObject> lockInformation;

    FIELDS_AFTER(UnitList, LockingList, lockButton, lockInformation)
};

}
