#pragma once

#include "scenes/story/PersonPicture.h"
#include "scenes/story/StoryView.h"

namespace ziz {

/// A few words by radio, over the map or the battle.
class TalkStory : public StoryView
{
public:
    /// Somebody is calling.
    Task<> Call(float seconds);
    /// It is read by itself, and a touch beside its buttons is one of the screen below.
    void LetTouchesThrough() { page->SetActive(false); }
    /// A battle has buttons of its own where those of a talk are.
    void MoveBelowBattleButtons();

private:
    void Show(Modules::Story::Player const& player) override;
    void OnUpdate() override;

    std::string seen;  ///< who speaks, if he can be seen
    Ref<SceneObject> calling, face;
    Ref<PersonPicture> person;

    FIELDS_AFTER(StoryView, TalkStory, calling, face, person)
};

}
