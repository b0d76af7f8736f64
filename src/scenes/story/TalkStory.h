#pragma once

#include "scenes/story/PersonPicture.h"
#include "scenes/story/StoryView.h"

namespace ziz {

/// A few words by radio, over the map or the battle.
class TalkStory : public StoryView
{
public:
    /// Somebody is calling, until he is answered or the reader skips it all.
    Task<> Call(float seconds);
    /// The screen below.
    void Darken(float alpha) { shade->SetAlpha(usualShade = alpha); }
    /// It is read by itself, and a touch beside its buttons is one of the screen below.
    void LetTouchesThrough() { page->SetActive(false); }
    /// A battle has buttons of its own where those of a talk are.
    void MoveBelowBattleButtons();

private:
    void OnWake() override;
    void OpenSpeech();
    void Show(Modules::Story::Player const& player) override;
    void OnUpdate() override;
    void Hear(std::string_view message, std::string_view value) override;

    std::string seen;
    std::string standIn;           ///< is seen while somebody speaks who has no picture
    Ref<SceneObject> calling, face;
    Ref<PersonPicture> person;

    FIELDS_AFTER(StoryView, TalkStory, calling, face, person)
};

}
