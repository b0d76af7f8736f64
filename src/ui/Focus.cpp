#include "ui/Focus.h"

namespace ziz {

CONTENT_COMPONENT(FocusTarget)
CONTENT_COMPONENT(TutorialFrameRoot)

void FocusManager::SetFocusCanvas(Canvas* canvas)
{
    focusCanvas = canvas;
    onUpdateFocus.Send();
}

void FocusManager::AddFocus(std::string const& focusId)
{
    if (targets.insert(focusId).second)
        onUpdateFocus.Send();
}

void FocusManager::RemoveFocus(std::string const& focusId)
{
    if (targets.erase(focusId) > 0)
        onUpdateFocus.Send();
}

void FocusManager::RemoveAllFocus()
{
    targets.clear();
    onUpdateFocus.Send();
}

std::string const& FocusTarget::GetFocusId()
{
    static int made = 0;
    if (focusId.empty())
        focusId = fmt::format("focus {}", ++made);
    return focusId;
}

void FocusTarget::OnWake()
{
    FocusManager::Instance().onUpdateFocus.Subscribe(*this, [this] { Update(); });
}

void FocusTarget::Update()
{
    auto const& manager = FocusManager::Instance();
    bool isTarget = !focusId.empty() && manager.Contains(focusId);
    if (!isTarget)
        Release();
    else if (auto const* dark = manager.FocusCanvas())
        Focus(dark->sortingOrder + 1);
    ShowFrames(isTarget);
}

void FocusTarget::ShowFrames(bool isTarget) const
{
    for (auto* frame : Object().GetAllInChildren<TutorialFrameRoot>(true))
        frame->SetActive(isTarget && frame->targetId == FocusManager::Instance().TargetId());
}

void FocusTarget::Focus(int order)
{
    if (std::exchange(isFocus, true))
        return;
    canvas = Object().GetOrAdd<Canvas>();
    originOverrideSorting = std::exchange(canvas->overrideSorting, true);
    originSortingOrder = std::exchange(canvas->sortingOrder, order);
}

void FocusTarget::Release()
{
    if (!std::exchange(isFocus, false) || !canvas)
        return;
    canvas->overrideSorting = originOverrideSorting;
    canvas->sortingOrder = originSortingOrder;
}

}
