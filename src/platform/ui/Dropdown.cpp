#include "platform/ui/Dropdown.h"

#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Look.h"
#include "platform/ui/ScrollRect.h"

namespace platform {

void Dropdown::SetOptions(std::vector<std::string> wanted)
{
    options = std::move(wanted);
    Close();
    SetValueWithoutNotify(value);
}

void Dropdown::SetValueWithoutNotify(int wanted)
{
    value = std::clamp(wanted, 0, std::max(0, int(options.size()) - 1));
    Show();
}

void Dropdown::SetValue(int wanted)
{
    int const before = value;
    SetValueWithoutNotify(wanted);
    if (value != before)
        onValueChanged.Send(value);
}

void Dropdown::Show()
{
    if (caption)
        caption->SetText(options.empty() ? "" : options[size_t(value)]);
}

void Dropdown::OnPointerClick(PointerEvent&)
{
    if (IsInteractable())
        Open();
}

void Dropdown::OnDisable()
{
    Selectable::OnDisable();
    Close();
}

void Dropdown::Close()
{
    if (list)
        list->Destroy();
    list = nullptr;
}

/// On a layer above everything, since what is around this control may be cut off or covered.
void Dropdown::Open()
{
    constexpr float MostHeight = 560;
    auto* canvas = rect.GetCanvas();
    if (IsOpen() || options.empty() || !canvas)
        return;

    auto& root = canvas->Root();
    auto& layer = Look::AddFilling(root.Object(), "Dropdown List");
    list = layer.Object();
    auto& order = layer.Object().Add<Canvas>();
    order.overrideSorting = true;
    order.sortingOrder = 30000;
    Look::GiveBackground(layer.Object(), nullptr, Transparent);
    layer.Object().Add<Button>().onClick.Subscribe(*this, [this] { Close(); });

    auto& panel = layer.Object().AddChild("Options").Add<ScrollRect>();
    AddRows(panel.Content());
    panel.movement = ScrollMovement::Clamped;
    Layout::Rebuild(*panel.content);

    auto const place = rect.RectIn(root.rect);
    float const height = std::min(panel.content->Height(), MostHeight);
    bool const isBelow = place.min.y - height >= root.rect.LocalRect().min.y;
    panel.rect.SetPivot({0, isBelow ? 1 : 0});
    panel.rect.SetSizeDelta({place.Size().x, height});
    panel.rect.SetAnchoredPosition({place.min.x, isBelow ? place.min.y : place.max.y});
}

void Dropdown::AddRows(SceneObject& content)
{
    for (int i = 0; i < int(options.size()); ++i)
    {
        auto& row = content.AddChild("Option").Add<Button>();
        row.rect.SetSizeDelta({rect.Width() - 32, 80});
        Look::GiveBackground(row.Object(), Look::RoundedBox(), i == value ? Look::Accent : Look::Groove);
        row.SetText(options[size_t(i)]);
        row.onClick.Subscribe(*this, [this, i] {
            Close();
            SetValue(i);
        });
    }
}

void Dropdown::MakeLook()
{
    if (!caption)
    {
        Look::GiveBackground(Object(), Look::RoundedBox(), Look::Groove);
        caption = Look::AddLabel(Object(), "");
        caption->rect.SetOffsets({24, 4}, {-72, -4});
        caption->SetAlignment(TextAlign::Left, TextVertical::Middle);
        auto& arrow = Look::AddImage(Object(), "Arrow", Look::DownArrow(), White);
        arrow.SetTouchable(false);
        arrow.rect.SetAnchors({1, 0.5f});
        arrow.rect.SetSizeDelta({40, 40});
        arrow.rect.SetAnchoredPosition({-44, 0});
    }
    Show();
    Selectable::MakeLook();
}

}
