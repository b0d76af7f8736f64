// A quest that the server plays again and again, until it has been played often enough or the player ends it.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/BackgroundRepeatSceneArgument.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

namespace ziz {

class BackgroundRepeatView : public Component
{
public:
    void Show();
    /// Keeps up with the server, and leads to the results once they are there.
    Task<> Follow();

private:
    void OnWake() override;
    void ShowSquads();
    Task<> Watch();
    /// What the player sees when he ends it himself.
    Task<> SayGoodbye();

    bool isLeaving = false;
    Ref<Text> remainingTimeText, clearTimeText, playedText, mostText;
    Ref<Image> fill;
    Ref<SceneObject> autoMarchObject, ending;
    std::vector<Ref<SceneObject>> fighter;  ///< of the pilots who fight
    Ref<Button> exitButton;

    FIELDS(BackgroundRepeatView, remainingTimeText, clearTimeText, playedText, mostText, fill, autoMarchObject, ending, fighter, exitButton)
};

class BackgroundRepeatScene : public SceneBase<BackgroundRepeatSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;
    Task<> Leave() override;

private:
    Ref<BackgroundRepeatView> view;
};

}
