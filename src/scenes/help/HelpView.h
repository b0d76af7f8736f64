#pragma once

#include "app/scene/SceneBase.h"
#include "master/text/Help.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

namespace ziz {

/// One topic of the help, page by page.
class HelpViewModel : public ViewModel
{
public:
    Master::HelpMaster::Rows pages;

    void LoadPages(int helpId) { pages = Master::HelpMaster::GetByHelpId(helpId); }
    std::string Title() const { return pages.empty() ? "ヘルプ" : pages.front()->title; }
};

/// The pages of one help topic, turned by button.
class HelpView : public ViewBase<HelpViewModel>
{
public:
    void Prepare();

    Event<> onClose;

private:
    void ShowPage(int wanted);

    Ref<Text> title, text, pageNumber;
    Ref<Image> picture;
    Ref<SceneObject> frame;
    Ref<Button> backButton, nextButton, closeButton;
    int page = 0;

    FIELDS(HelpView, title, text, pageNumber, picture, frame, backButton, nextButton, closeButton)
};

}
