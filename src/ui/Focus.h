// Lifts single controls above a canvas that darkens the screen, so that nothing else can be touched.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Canvas.h"
#include "utility/Singleton.h"

#include <set>

namespace ziz {

class FocusManager : public Extensions::Singleton<FocusManager>
{
public:
    Event<> onUpdateFocus;

    /// The canvas that darkens the screen.
    void SetFocusCanvas(Canvas* canvas);
    Canvas const* FocusCanvas() const { return focusCanvas.Get(); }

    /// By the id of a FocusTarget, which may come later.
    void AddFocus(std::string const& focusId);
    void RemoveFocus(std::string const& focusId);
    void RemoveAllFocus();
    /// Which of the frames below a lifted control is shown, from the next change on.
    void SetTargetId(int id) { targetId = id; }
    int TargetId() const { return targetId; }
    bool Contains(std::string const& focusId) const { return targets.contains(focusId); }
    bool HasFocus() const { return !targets.empty(); }

private:
    std::set<std::string> targets;
    Ref<Canvas> focusCanvas;
    int targetId = 0;
};

/// A frame around a control, shown while the control is lifted and this is the frame's turn.
class TutorialFrameRoot : public Component
{
public:
    int targetId = 0;

    FIELDS(TutorialFrameRoot, targetId)
};

/// On a control that can be lifted.
class FocusTarget : public Component
{
public:
    /// Made if it has none.
    std::string const& GetFocusId();
    bool IsFocus() const { return isFocus; }

private:
    void OnWake() override;
    void OnEnable() override { Update(); }
    void Update();
    void ShowFrames(bool isTarget) const;
    void Focus(int order);
    void Release();

    std::string focusId;
    bool isFocus = false;
    Ref<Canvas> canvas;
    bool originOverrideSorting = false;
    int originSortingOrder = 0;

    FIELDS(FocusTarget, focusId)
};

}
