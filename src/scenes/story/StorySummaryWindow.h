#pragma once

#include "app/window/GeneralWindow.h"

namespace ziz {

/// What happens in a story, for those who skip it.
class StorySummaryWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "story/Summary";

    void Prepare(std::string summary) { textMassage->SetText(std::move(summary)); }

private:
    SEType ButtonSE(WindowResult code) const override { return code == WindowResult::Ok ? SEType::Touch : GeneralWindow::ButtonSE(code); }

    Ref<Text> textMassage;
    Ref<ResultButton> buttonCancel, buttonOk;

    FIELDS(StorySummaryWindow, textMassage, buttonCancel, buttonOk)
};

}
