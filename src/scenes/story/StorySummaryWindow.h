#pragma once

#include "app/window/GeneralWindow.h"

namespace ziz {

/// What happens in a story, for those who skip it.
class StorySummaryWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "story/Summary";

    void Prepare(std::string const& summary) { textMassage->SetText(summary); }

private:
    Ref<Text> textMassage;
    Ref<ResultButton> buttonCancel, buttonOk;

    FIELDS(StorySummaryWindow, textMassage, buttonCancel, buttonOk)
};

}
