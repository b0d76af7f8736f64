#include "scenes/growth/GainWindow.h"

#include "framework/assets/ExternalResources.h"
#include "framework/effect/AnimationPlayer.h"
#include "platform/content/Tween.h"
#include "ui/Speaker.h"

namespace ziz {

CONTENT_COMPONENT(GainWindow)

void GainWindow::Prepare(Gain gain)
{
    showSeType = gain.sound;
    isSpeaking = !gain.speech.empty();
    isBrief = gain.isBrief;
    speak = std::move(gain.speak);
    ExternalResources::Show(figure, gain.picture).Forget();
    title->SetText(gain.title);
    gainName->SetText(gain.name);
    before->SetText(gain.before);
    before->SetActive(!gain.isTurning);
    next->SetActive(!gain.isTurning);
    after->SetText(gain.isTurning ? gain.before : gain.after);
    if (gain.isTurning)
        TurnTo(gain.after).EndWith(Token()).Forget();
    stars->SetActive(gain.stars > 0);
    stars->Show(gain.stars);
    values->Show(gain.values);
    bubble->SetActive(isSpeaking);
    speaker->SetText(gain.speaker);
    pages = SpeechPages(gain.speech);
    speech->SetText(pages.front());
    nextPage->SetActive(pages.size() > 1);
    nextPage->onClick.Subscribe(*this, [this] { speech->SetText(pages[page = (page + 1) % pages.size()]); });
}

Task<> GainWindow::TurnTo(std::string number)
{
    constexpr float seconds = 0.12f, delay = 0.7f;
    auto const setHeight = [this](float height) { after->Object().transform.localScale.y = height; };
    auto const flat = TweenValue(*this, 1, 0, seconds, setHeight, {.delay = delay, .unscaled = true});
    co_await flat;
    after->SetText(number);
    auto const whole = TweenValue(*this, 0, 1, seconds, setHeight, {.ease = Ease::OutBack, .unscaled = true});
    co_await whole;
}

Task<> GainWindow::Celebrate()
{
    std::optional<WindowWork> untouchable;
    if (isBrief)
        untouchable.emplace(*this);
    co_await Object().Get<AnimationPlayer>()->Play(isBrief ? "Brief" : "Gain");
    if (speak)
        speak();
    if (!isSpeaking)
        Press(WindowResult::Ok);
}

}
