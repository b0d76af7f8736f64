#include "scenes/story/TalkStory.h"

namespace ziz {

using namespace Modules::Story;

Task<> TalkStory::Call(float seconds)
{
    calling->SetActive(true);
    co_await RealSeconds(seconds, Token());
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
