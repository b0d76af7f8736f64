#pragma once

#include "scenes/story/PersonPicture.h"
#include "scenes/story/StoryView.h"

namespace ziz {

/// A story on the whole screen: a place, up to three people, and what the player answers.
class FullStory : public StoryView
{
protected:
    void OnWake() override;

private:
    void Show(Modules::Story::Player const& player) override;
    void Happen(Modules::Story::Step const& step) override;
    void OnUpdate() override;
    Task<size_t> Ask(std::vector<Modules::Story::Answer> const& answers) override;

    void AddAnswer(Modules::Story::Answer const& answer, size_t number, Completion<size_t> const& chosen);
    Task<> Shake();
    Task<> Flash();

    Ref<SceneObject> stage;
    Ref<Image> place, flash;
    Ref<PersonPicture> left, centre, right;
    Ref<SceneObject> answers, panelMenueWindow;
    Ref<Button> buttonMenue, buttonBackLog, buttonClose;
    std::string shownPlace;

    FIELDS_AFTER(StoryView, FullStory, stage, place, flash, left, centre, right, answers, panelMenueWindow, buttonMenue,
                 buttonBackLog, buttonClose)
};

}
