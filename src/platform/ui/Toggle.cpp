#include "platform/ui/Toggle.h"

#include "platform/ui/Look.h"

namespace platform {

std::vector<Toggle*> ToggleGroup::Toggles() const
{
    std::vector<Toggle*> members;
    for (auto const& root : Object().Tree().Roots())
        for (auto* toggle : root->GetAllInChildren<Toggle>(true))
            if (toggle->group == this)
                members.push_back(toggle);
    return members;
}

Toggle* ToggleGroup::ActiveToggle() const
{
    auto const members = Toggles();
    auto const found = std::ranges::find_if(members, &Toggle::IsOn);
    return found == members.end() ? nullptr : *found;
}

void ToggleGroup::SetAllOff()
{
    for (auto* toggle : Toggles())
        toggle->Change(false, true);
}

/// In a group that needs one, the last one can't be switched off.
bool Toggle::IsLastOn() const
{
    return group && !group->allowSwitchOff && std::ranges::none_of(group->Toggles(), [this](auto* other) { return other != this && other->isOn; });
}

void Toggle::Set(bool wanted, bool notifies)
{
    if (wanted == isOn || (!wanted && IsLastOn()))
        return;
    if (wanted && group)
        for (auto* other : group->Toggles())
            if (other != this)
                other->Change(false, notifies);
    Change(wanted, notifies);
}

void Toggle::Change(bool wanted, bool notifies)
{
    if (std::exchange(isOn, wanted) == wanted)
        return;
    if (checkmark)
        checkmark->SetActive(isOn);
    ShowState(State());
    if (notifies)
        onValueChanged.Send(isOn);
}

void Toggle::OnPointerClick(PointerEvent&)
{
    if (IsInteractable())
        SetIsOn(!isOn);
}

void Toggle::MakeLook()
{
    if (!Object().GetInChildren<Graphic>(true))
    {
        auto& box = Look::AddImage(Object(), "Box", Look::RoundedBox(), Look::Groove);
        box.rect.SetAnchors({0, 0.5f});
        box.rect.SetPivot({0, 0.5f});
        box.rect.SetSizeDelta({64, 64});
        auto& label = Look::AddLabel(Object(), Object().name);
        label.rect.SetOffsets({80, 4}, {0, -4});
        label.SetAlignment(TextAlign::Left, TextVertical::Middle);
        label.SetTouchable(true);
        checkmark = Look::AddImage(box.Object(), "Check", Look::CheckMark(), White);
        targetGraphic = box;
    }
    if (checkmark)
        checkmark->SetActive(isOn);
    Selectable::MakeLook();
}

}
