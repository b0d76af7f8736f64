#include "scenes/growth/GainWindow.h"

#include "framework/assets/ExternalResources.h"
#include "framework/effect/AnimationPlayer.h"
#include "ui/Speaker.h"

namespace ziz {

CONTENT_COMPONENT(GainWindow)

void GainWindow::Prepare(Gain gain)
{
    showSeType = gain.sound;
    isSpeaking = !gain.speech.empty();
    speak = std::move(gain.speak);
    ExternalResources::Show(figure, gain.picture).Forget();
    title->SetText(gain.title);
    gainName->SetText(gain.name);
    before->SetText(gain.before);
    after->SetText(gain.after);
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
    co_await Object().Get<AnimationPlayer>()->Play("Gain");
    if (speak)
        speak();
    if (!isSpeaking)
        Press(WindowResult::Ok);
}

}
