#pragma once

#include "app/window/GeneralWindow.h"
#include "framework/assets/ExternalResources.h"

namespace ziz {

struct StorySummary
{
    std::string number, title;  ///< as lists of stories show it
    std::string place;          ///< where it is now; empty before it has begun
    std::string text;           ///< nothing is asked before a skip if it is empty
};

/// What happens in a story, for those who skip it.
class StorySummaryWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "story/Summary";

    void Prepare(StorySummary const& summary)
    {
        number->SetText(summary.number);
        episode->SetText(summary.title);
        textMassage->SetText(summary.text);
        auto const path = summary.place.empty() ? "" : fmt::format("Contents/Story/Places/{}.png", summary.place);
        ExternalResources::ShowOrHide(picture->FindDeep("icon")->Get<Image>(), path);
    }

private:
    SEType ButtonSE(WindowResult code) const override { return code == WindowResult::Ok ? SEType::Touch : GeneralWindow::ButtonSE(code); }

    Ref<SceneObject> picture;
    Ref<Text> number, episode, textMassage;
    Ref<ResultButton> buttonCancel, buttonOk;

    FIELDS(StorySummaryWindow, picture, number, episode, textMassage, buttonCancel, buttonOk)
};

}
