#include "app/window/DialogManager.h"

#include "app/CanvasOrder.h"
#include "platform/content/ContentFile.h"
#include "platform/ui/Canvas.h"

#include <ranges>

namespace ziz {

namespace {

SceneObject& AddCanvas(std::string name, int order)
{
    auto& canvas = SceneTree::Persistent().Add(std::move(name)).Add<Canvas>();
    canvas.sortingOrder = order;
    return canvas.Object();
}

GeneralWindow* LastOpen(SceneObject const& canvas)
{
    for (auto const& child : std::views::reverse(canvas.GetChildren()))
        if (auto* window = child->Get<GeneralWindow>(); window && !window->IsClosed())
            return window;
    return nullptr;
}

}

void DialogManager::OnCreate()
{
    defaultCanvas = AddCanvas("Windows", CanvasOrder::Windows);
    errorCanvas = AddCanvas("Error windows", CanvasOrder::ErrorWindows);
}

std::string DialogManager::LayoutOf(std::string_view window)
{
    auto own = fmt::format("windows/{}", window);
    return exists(ContentPath(own + ".tree")) ? own : "kit/Message";
}

GeneralWindow* DialogManager::GetFrontWindow() const
{
    auto* error = LastOpen(*errorCanvas);
    return error ? error : LastOpen(*defaultCanvas);
}

/// The player is taken elsewhere, so whoever waits for a window ends with it.
void DialogManager::ForceCloseAllWindows()
{
    for (auto* window : defaultCanvas->GetAllInChildren<GeneralWindow>(true))
    {
        window->Close();
        window->answer.Fail(std::make_exception_ptr(Cancelled()));
    }
}

}
