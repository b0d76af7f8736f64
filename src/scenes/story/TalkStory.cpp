#include "scenes/story/TalkStory.h"

#include "app/sound/Sound.h"
#include "platform/Frame.h"
#include "platform/content/Tween.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz {

using namespace Modules::Story;

void TalkStory::OnWake()
{
    StoryView::OnWake();
    GetFrame().onInput.Subscribe(*this, [this] {
        if (IsListening() && std::ranges::any_of(GetFrame().input, TurnsPage))
            Turn();
    });
}

Task<> TalkStory::Call(float seconds)
{
    calling->SetActive(true);
    Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_call"});
    co_await Wait(seconds, false);
    if (!IsSkipped())
        Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_answer"});
}

void TalkStory::MoveBelowBattleButtons()
{
    constexpr float height = 176;
    for (auto const& button : {buttonAuto, buttonSkip})
    {
        auto& place = *button->Object().transform.rect;
        place.SetAnchoredPosition(place.AnchoredPosition() - glm::vec2(0, height));
    }
}

/// Its window comes with the first words.
void TalkStory::OpenSpeech()
{
    constexpr float seconds = 0.25f;
    Sound::Se(Modules::Cue{"se/battle/ui", "se_battle_ui_words"});
    speech->Object().Get<CanvasGroup>()->alpha = 0;
    FadeTo(speech->Object(), 1, seconds, {.unscaled = true});
}

/// Only who speaks is seen, with the face that he has. His window opens for him, and closes when nobody is seen.
void TalkStory::Show(Player const& player)
{
    constexpr float seconds = 0.125f;
    auto const& step = player.Present();
    if (step.kind != StepKind::Say)
        return;
    if (!speech->Object().IsActiveSelf())
        OpenSpeech();
    auto const speaker = player.Speaker();
    auto const side = player.SideOf(speaker);
    auto shown = side ? player.People()[size_t(*side)] : Person{standIn};
    if (!side && !speaker.empty() && speaker != step.who)  // nobody can let him enter whom only the game names
        shown.who = Vocabulary::Find(Vocabulary::Get().speakers, speaker).value_or("");
    bool const isSeen = !shown.who.empty();
    calling->SetActive(isSeen);
    if (isSeen)
        person->Show(shown);
    if (std::exchange(seen, shown.who) == shown.who)
        return;
    constexpr glm::vec3 opened(1), closed(1, 0, 1);
    face->SetActive(true);
    face->transform.localScale = isSeen ? closed : opened;
    ScaleTo(*face, isSeen ? opened : closed, seconds, {.unscaled = true});
}

void TalkStory::Hear(std::string_view message, std::string_view value)
{
    if (message == "MiniADVChangeCharacter")
        standIn = value;
    else
        StoryView::Hear(message, value);
}

void TalkStory::OnUpdate()
{
    person->isTalking = speech->Object().IsActive() && !speech->IsTyped();
}

}
