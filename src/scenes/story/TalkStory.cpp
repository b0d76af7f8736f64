#include "scenes/story/TalkStory.h"

#include "app/sound/Sound.h"

namespace ziz {

using namespace Modules::Story;

Task<> TalkStory::Call(float seconds)
{
    calling->SetActive(true);
    Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_call"});
    co_await RealSeconds(seconds, Token());
    Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_answer"});
}

/// Only who speaks is seen, with the face that he has.
void TalkStory::Show(Player const& player)
{
    auto const& step = player.Present();
    if (step.kind != StepKind::Say)
        return;
    auto side = player.SideOf(step.who);
    face->SetActive(side.has_value());
    if (side)
        person->Show(player.People()[size_t(*side)]);
}

void TalkStory::OnUpdate()
{
    person->isTalking = speech->Object().IsActive() && !speech->IsTyped();
}

}
