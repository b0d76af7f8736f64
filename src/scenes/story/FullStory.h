#pragma once

#include "scenes/story/PersonPicture.h"
#include "scenes/story/StoryView.h"

namespace ziz {

/// A story on the whole screen: a place, up to three people, and what the player answers.
class FullStory : public StoryView
{
protected:
    void OnWake() override;
    void Turn() override;

private:
    void Show(Modules::Story::Player const& player) override;
    void Happen(Modules::Story::Step const& step) override;
    void OnUpdate() override;
    void OnDisable() override { EndAmbience(); }
    Task<size_t> Ask(std::vector<Modules::Story::Answer> const& answers) override;
    bool IsHeld() const override;
    void Hear(std::string_view message, std::string_view value) override;
    void ShowControls(bool isShown) override { controls->SetActive(isShown); }
    bool ComesForward(std::string_view who) const { return std::ranges::count(forward, who) > 0; }

    void ShowLog();
    void GoTo(std::string const& wanted);
    Task<> ComeTogether();
    void EndAmbience();
    /// Only the picture is seen until the next touch.
    void ShowWords(bool isShown);
    void ListenToDesktop();

    void AddAnswer(Modules::Story::Answer const& answer, size_t number, Completion<size_t> const& chosen);
    Task<> Shake();
    Task<> Flash();

    Ref<SceneObject> stage, words, controls;
    Ref<Image> place, flash;
    Ref<PersonPicture> left, centre, right;
    Ref<SceneObject> answers, panelMenueWindow;
    Ref<Button> buttonMenue, buttonBackLog, buttonClose;
    std::string shownPlace;
    Ref<SoundElement> ambience;
    std::vector<std::string> alwaysLit;  ///< who don't step back while others speak
    std::vector<std::string> forward{"speaker"};  ///< stands before the others; "new" who has just come; "keep": narration changes nothing

    FIELDS_AFTER(StoryView, FullStory, stage, words, controls, place, flash, left, centre, right, answers, panelMenueWindow, buttonMenue,
                 buttonBackLog, buttonClose)
};

}
