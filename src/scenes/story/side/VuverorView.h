#pragma once

#include "app/scene/argument/VuverorSceneArgument.h"
#include "data/quest/VuverorData.h"
#include "framework/story/Player.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

namespace ziz {

/// One chapter of a side story: begins it, or goes on where the player left it. Its text comes to the device when it is first opened.
class VuverorView : public Component
{
public:
    void Prepare(VuverorSceneArgument const& argument);

private:
    void OnWake() override;
    void ShowSuspended();
    Task<> Fetch();
    Task<> Download();
    void ShowProgress(float share);

    Task<> AskToBegin();
    Task<> Read(std::string bookmark);
    Task<> Darken();
    Task<> Finish();
    Task<> Suspend(Modules::Story::Player const& player);
    void ReturnToQuestTop();

    VuverorSceneArgument opened;
    std::optional<data::rt::VuverorChapterData> chapter;
    std::string path;                  ///< of its text
    bool isReading = false;

    Ref<Button> back, btnStart, btnContinue;
    Ref<SceneObject> hint, updateViewObject, progressView;
    Ref<Image> dark;                   ///< lies between the chapter's own screen and its story
    Ref<Image> background;
    Ref<Text> gameTitle, percent;

    FIELDS(VuverorView, back, btnStart, btnContinue, hint, updateViewObject, progressView, dark, background, gameTitle, percent)
};

}
