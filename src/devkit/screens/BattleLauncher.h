// Starts battles on any field, as developers want them.
#pragma once

#include "devkit/screens/LaunchOptions.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Toggle.h"
#include "ui/kit/RowList.h"

namespace ziz::devkit {

/// A member of a record, to be switched or typed in.
class OptionRow : public Component
{
public:
    void Show(Field const& field, void* record, std::function<void()> onChange);

private:
    Ref<Text> label;
    Ref<Toggle> toggle;
    Ref<InputField> number;

    FIELDS(OptionRow, label, toggle, number)
};

class BattleLauncher : public Component
{
public:
    void Open();

private:
    void Launch() const;

    LaunchOptions options;
    Ref<Dropdown> stageSelectDropdown;
    Ref<RowList<OptionRow>> rows;
    Ref<Button> launchButton;

    FIELDS(BattleLauncher, stageSelectDropdown, rows, launchButton)
};

}
