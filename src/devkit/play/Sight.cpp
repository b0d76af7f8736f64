#include "devkit/play/Sight.h"

#include "app/window/GeneralWindow.h"
#include "platform/IsBelow.h"
#include "platform/ui/CanvasWalk.h"
#include "platform/ui/Text.h"
#include "utility/Text.h"

namespace ziz::devkit {

/// A window takes all touches from its first frame on, when hardly anything of it can be seen yet, to its last.
static float CoverOf(SeenWidget const& front, Graphic const& graphic)
{
    constexpr float hardlySeen = 0.01f;
    auto const alpha = front.state.alpha * graphic.Alpha();
    return alpha < hardlySeen && graphic.Object().Get<GeneralWindow>() ? hardlySeen : alpha;
}

/// How much of a widget's middle is hidden by what stands in front of it, from 0 to 1.
static float Cover(std::vector<SeenWidget> const& widgets, size_t widget)
{
    auto const middle = widgets[widget].Place().Center();
    float cover = 0;
    for (auto const& front : std::span(widgets).subspan(widget + 1))
    {
        auto const* graphic = front.rect->GetGraphic();
        if (graphic && graphic->IsActiveAndEnabled() && graphic->IsTouchable() && front.Place().Contains(middle)
            && !IsBelow(&front.rect->Object(), widgets[widget].rect->Object()))
            cover = std::max(cover, CoverOf(front, *graphic));
    }
    return cover;
}

static bool IsFieldName(platform::Text const& text)
{
    auto const& object = text.Object();
    return text.GetText() == object.name || (object.Parent() && text.GetText() == object.Parent()->name);
}

std::vector<SeenText> VisibleTexts()
{
    constexpr float hidesAll = 0.95f;
    std::vector<SeenText> seen;
    auto const& widgets = CanvasWalk::Run();
    for (size_t i = 0; i < widgets.size(); ++i)
    {
        auto const& widget = widgets[i];
        auto* text = dynamic_cast<platform::Text*>(widget.rect->GetGraphic());
        if (!text || !text->IsEnabled() || text->GetText().empty() || widget.state.alpha * text->Alpha() <= 0.05f)
            continue;
        auto place = widget.Place();
        if (place.IsEmpty())
            continue;
        auto const cover = Cover(widgets, i);
        if (cover < hidesAll)
            seen.push_back({RemoveTag(text->GetText()), text->Object().name, place, cover == 0, IsFieldName(*text)});
    }
    return seen;
}

std::optional<Rect> FindPlace(std::string const& wanted, size_t which, bool toTouch)
{
    auto seen = VisibleTexts();
    if (toTouch)
        std::erase_if(seen, [](auto const& one) { return !one.canBeTouched; });
    std::function<bool(SeenText const&)> const tests[] = {
        [&](auto const& one) { return one.text == wanted; },
        [&](auto const& one) { return one.text.find(wanted) != std::string::npos; }};
    for (auto const& test : tests)
    {
        size_t found = 0;
        for (auto const& one : seen)
            if (test(one) && ++found == which)
                return one.place;
    }

    size_t found = 0;
    auto const& widgets = CanvasWalk::Run();
    for (size_t i = 0; i < widgets.size(); ++i)
        if (widgets[i].rect->Object().name == wanted && (!toTouch || Cover(widgets, i) == 0) && ++found == which)
            return widgets[i].Place();
    return std::nullopt;
}

bool CanBeTouched(std::string const& wanted) { return FindPlace(wanted, 1, true).has_value(); }

}
