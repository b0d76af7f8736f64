#pragma once

#include "scenes/story/FullStory.h"

namespace ziz {

/// A chapter of a side story as it is read. Who leaves it goes on later from the same page.
class SideStoryView : public FullStory
{
public:
    /// The end of the chapter, which the reader closes.
    Task<> ShowEnd(std::string const& prefix, std::string const& title);

private:
    void OnWake() override;
    void OnSkip() override;
    void Turn() override;

    Ref<Button> buttonBack, finishDialog;
    Ref<SceneObject> ending;
    Ref<Text> endPrefix, endTitle;

    FIELDS_AFTER(FullStory, SideStoryView, buttonBack, finishDialog, ending, endPrefix, endTitle)
};

}
