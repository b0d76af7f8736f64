#include "scenes/story/FullStory.h"

#include "app/sound/Sound.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/Frame.h"
#include "platform/MouseKeys.h"
#include "platform/content/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/LayoutElement.h"
#include "utility/Text.h"

namespace ziz {

using namespace Modules::Story;

void FullStory::OnWake()
{
    StoryView::OnWake();
    left->isMirrored = true;
    buttonMenue->onClick.Subscribe(*this, [this] { panelMenueWindow->SetActive(!panelMenueWindow->IsActiveSelf()); });
    buttonClose->onClick.Subscribe(*this, [this] { ShowWords(false); });
    buttonBackLog->onClick.Subscribe(*this, [this] { ShowLog(); });
    ListenToDesktop();
}

/// The wheel turned back shows what was said. The right mouse button hides the words.
void FullStory::ListenToDesktop()
{
    GetFrame().onInput.Subscribe(*this, [this] {
        for (auto const& event : GetFrame().input)
        {
            if (!IsListening())
                return;
            if (event.kind == InputKind::KeyDown && event.key == RightMouseButton)
                ShowWords(!words->IsActiveSelf());
            else if (TurnsPage(event))
                Turn();
            else if (event.kind == InputKind::Wheel && event.wheel.y > 0)
                return ShowLog();
        }
    });
}

void FullStory::ShowLog()
{
    panelMenueWindow->SetActive(false);
    DialogManager::Open<StoryLogWindow>(log).EndWith(Token()).Forget();
}

void FullStory::ShowWords(bool isShown)
{
    panelMenueWindow->SetActive(false);
    words->SetActive(isShown);
    controls->SetActive(isShown);
}

bool FullStory::IsHeld() const { return StoryView::IsHeld() || !words->IsActiveSelf(); }

/// Whoever has hidden the words wants them back first.
void FullStory::Turn()
{
    if (IsHeld())
        return ShowWords(true);
    StoryView::Turn();
}

void FullStory::Hear(std::string_view message, std::string_view value)
{
    if (message == "MenuHeaderGradation")
        controls->Get<Image>()->SetEnabled(IsOn(value));
    else if (message == "StayLit")
        alwaysLit = Split(value, ",");
    else if (message == "Forward")
        forward = Split(value, ",");
    else
        StoryView::Hear(message, value);
}

void FullStory::GoTo(std::string const& wanted)
{
    shownPlace = wanted;
    ExternalResources::Show(place, fmt::format("Contents/Story/Places/{}.png", wanted)).Forget();
    ComeTogether().EndWith(Token()).Forget();
    auto const sound = Vocabulary::Find(Vocabulary::Get().places, wanted);
    Modules::Cue const heard{"se/ambience", "se_ambience_" + sound.value_or("")};
    if (sound && ambience && ambience->GetCue() == heard)
        return;
    EndAmbience();
    if (sound)
        ambience = Sound::Ambience(heard);
}

/// Nobody comes before the place where he stands, unless that takes long.
Task<> FullStory::ComeTogether()
{
    auto& people = *stage->Get<CanvasGroup>();
    people.alpha = place->IsEnabled() ? 1 : 0;
    co_await ExternalResources::UntilShown();
    people.alpha = 1;
}

void FullStory::EndAmbience()
{
    if (auto const ended = std::exchange(ambience, nullptr))
        ended->Stop();
}

/// Until somebody says something else, everybody stays as the last words left him.
void FullStory::Show(Player const& player)
{
    if (player.Place() != shownPlace)
        GoTo(player.Place());

    bool const isSaid = player.Present().kind == StepKind::Say;
    int speaker = -1;
    if (auto const side = player.SideOf(player.Speaker()); side && isSaid)
        speaker = int(*side);
    PersonPicture* const pictures[] = {left.Get(), centre.Get(), right.Get()};
    std::vector<PersonPicture*> inFront;
    for (int side = 0; side < int(std::size(pictures)); ++side)
    {
        bool const isNew = pictures[side]->Show(player.People()[size_t(side)]);
        if ((side == speaker && ComesForward("speaker")) || (isNew && ComesForward("new")))
            inFront.push_back(pictures[side]);
        if (!isSaid && !isNew)
            continue;
        pictures[side]->isSpeaking = side == speaker;
        pictures[side]->isLit = side == speaker || speaker < 0 || std::ranges::count(alwaysLit, player.People()[size_t(side)].who) > 0;
    }
    if (!isSaid)
        return;
    auto const bringForward = [this](PersonPicture* picture) { picture->Object().SetSiblingIndex(stage->GetChildren().size()); };
    if (speaker >= 0 || !ComesForward("keep"))
    {
        std::ranges::for_each(pictures, bringForward);  // back in their order
        std::ranges::for_each(inFront, bringForward);
    }
    speech->PointAt(speaker < 0 ? std::nullopt : std::optional(pictures[speaker]->Object().transform.Position().x));
}

void FullStory::OnUpdate()
{
    bool isTyping = speech->Object().IsActive() && !speech->IsTyped();
    for (auto& picture : {left, centre, right})
        picture->isTalking = picture->isSpeaking && isTyping;
}

void FullStory::Happen(Modules::Story::Step const& step)
{
    if (step.kind == StepKind::Shake)
        Shake().EndWith(Token()).Forget();
    else if (step.kind == StepKind::Flash)
        Flash().EndWith(Token()).Forget();
    else
        StoryView::Happen(step);
}

Task<> FullStory::Shake()
{
    co_await TweenValue(*this, 1, 0, 0.6f, [this](float strength) {
        float time = float(GetClock().unscaledTime);
        stage->transform.localPosition = {std::sin(time * 71) * 24 * strength, std::sin(time * 53) * 16 * strength, 0};
    }, {.unscaled = true});
}

Task<> FullStory::Flash()
{
    flash->SetActive(true);
    co_await TweenValue(*this, 1, 0, 0.5f, [this](float alpha) { flash->SetAlpha(alpha); }, {.ease = Ease::OutQuad, .unscaled = true});
    flash->SetActive(false);
}

Task<size_t> FullStory::Ask(std::vector<Answer> const& wanted)
{
    Completion<size_t> chosen;
    speech->SetActive(false);
    for (size_t i = 0; i < wanted.size(); ++i)
        AddAnswer(wanted[i], i, chosen);

    co_await Until([&] { return chosen.IsSet() || IsSkipped(); }, Token());
    for (auto const& button : answers->GetChildren())
        button->Destroy();
    size_t answer = 0;
    if (chosen.IsSet())
        answer = co_await chosen;
    co_return answer;
}

void FullStory::AddAnswer(Answer const& answer, size_t number, Completion<size_t> const& chosen)
{
    auto& button = LoadTemplate<Button>("story/Answer", *answers);
    button.Object().Find("label")->Get<Text>()->SetText(answer.text);
    button.Object().Find("number")->GetInChildren<Text>()->SetText(fmt::to_string(number + 1));
    button.onClick.Subscribe(*this, [chosen, number] { chosen.Set(number); });
    if (!answer.place)
        return;
    button.Object().GetOrAdd<LayoutElement>().ignoreLayout = true;
    button.rect.SetAnchoredPosition(*answer.place);
}

}
