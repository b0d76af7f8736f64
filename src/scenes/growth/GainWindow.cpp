#include "scenes/growth/GainWindow.h"

#include "framework/assets/ExternalResources.h"
#include "framework/effect/AnimationPlayer.h"
#include "ui/Speaker.h"
#include "ui/TurningNumber.h"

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
        TurnTo(after, gain.after).EndWith(Token()).Forget();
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
