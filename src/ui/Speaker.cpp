#include "ui/Speaker.h"

#include "app/motion/Motion.h"
#include "data/pictures/PicturePaths.h"
#include "platform/Clock.h"
#include "platform/Utf8.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz {

CONTENT_COMPONENT(Speaker)

std::vector<std::string> SpeechPages(std::string_view text)
{
    constexpr int linesOfPage = 3, widthOfLine = 19;
    std::vector<std::string> pages{""};
    int lines = 0, column = 0;
    for (size_t at = 0; at < text.size();)
    {
        auto letter = NextCharacter(text, at);
        bool isLineEnd = ++column == widthOfLine || letter == '\n';
        lines += isLineEnd;
        column = isLineEnd ? 0 : column;
        bool isPageEnd = lines == linesOfPage;
        if (!isPageEnd || letter != '\n')
            AppendCharacter(pages.back(), letter);
        if (isPageEnd)
            pages.emplace_back(), lines = 0;
    }
    if (pages.size() > 1 && pages.back().empty())
        pages.pop_back();
    return pages;
}

void Speaker::OnWake()
{
    touch->onClick.Subscribe(*this, [this] { Touch(); });
    nextPage->onClick.Subscribe(*this, [this] { ShowPage((page + 1) % pages.size()); });
    bubble->onClick.Subscribe(*this, [this] {
        if (IsListening())
            CloseBubble();
    });
    bubble->SetActive(false);
}

void Speaker::Stand(std::string shown, std::string called, Stance const& wanted)
{
    FallSilent();
    auto& rect = *figure->Object().Get<RectTransform>();
    rect.SetAnchoredPosition(rect.AnchoredPosition() + glm::vec2(wanted.offset - stance.offset));
    stance = wanted;
    figure->size = stance.scale > 0 ? stance.scale : 1;
    picture = std::move(shown);
    figure->Show(picture);
    name->SetText(std::move(called));
}

void Speaker::Stand(Master::CharacterRecord const& pilot, Stance const& wanted)
{
    Stand(PicturePaths::Pilot(pilot, PilotPicture::Stand), pilot.Name(), wanted);
}

void Speaker::Smile(bool smiles)
{
    constexpr std::string_view ending = ".png";
    figure->Show(smiles ? fmt::format("{}_glad{}", picture.substr(0, picture.size() - ending.size()), ending) : picture);
}

void Speaker::Say(SpokenLine const& line, double seconds)
{
    FallSilent();
    if (line.text.empty())
        return;
    if (line.voiceId)
        voice = Sound::Voice(line.voiceId);
    spokeAt = GetClock().unscaledTime;
    hideAt = seconds > 0 ? spokeAt + seconds : 0;
    pages = SpeechPages(line.text);
    closing.Stop();
    isSpeaking = true;
    bubble->SetActive(true);
    nextPage->SetActive(pages.size() > 1);
    ShowPage(0);
    Motion::EnterCell(bubble->Object(), 0);
}

void Speaker::FallSilent()
{
    if (voice)
        voice->Stop();
    voice = nullptr;
    hideAt = 0;
    HideBubble();
}

void Speaker::HideBubble()
{
    if (!std::exchange(isSpeaking, false))
        return;
    if (!Object().IsActive())
        return bubble->SetActive(false);
    constexpr float seconds = 0.14f;
    closing = TweenValue(*bubble, 1, 0, seconds, [this](float alpha) {
        bubble->Object().GetOrAdd<CanvasGroup>().alpha = alpha;
        bubble->SetActive(alpha > 0);
    }, {.ease = Ease::InQuad, .unscaled = true});
}

void Speaker::OnUpdate()
{
    figure->isTalking = bool(voice);
    if (hideAt > 0 && !voice && GetClock().unscaledTime >= hideAt)
        FallSilent();
}

/// Nobody is interrupted in the first second.
bool Speaker::IsListening() const
{
    constexpr double pause = 1;
    return GetClock().unscaledTime - spokeAt >= pause;
}

void Speaker::Touch()
{
    if (!IsListening())
        return;
    if (IsSpeaking())
        FallSilent();
    else if (answer)
        Say(answer());
}

void Speaker::ShowPage(size_t wanted)
{
    page = wanted;
    text->SetText(pages[page]);
}

}
