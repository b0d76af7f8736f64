#pragma once

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/Gestures.h"

namespace ziz {

/// Several pictures in one place, one after the other. A swipe turns them too.
class Banners : public Component
{
public:
    /// By their paths. Without any there is nothing to see.
    void Show(std::vector<std::string> wanted);

    /// The player touched the one with this index.
    Event<size_t> onChosen;

private:
    void OnWake() override;
    void OnEnable() override { StartRoutine(TurnByItself()).Forget(); }
    Task<> TurnByItself();
    void Turn(int by);

    std::vector<std::string> pictures;
    size_t shown = 0;
    double turnedAt = 0;

    Ref<Button> button;
    Ref<Image> picture;
    Ref<UISwipeHandler> swipe;
    Ref<SceneObject> pages;  ///< a dot for each; more than are needed are hidden

    FIELDS(Banners, button, picture, swipe, pages)
};

}
