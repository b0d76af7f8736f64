#include "scenes/story/StoryView.h"

#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "platform/Clock.h"

namespace ziz {

using namespace Modules::Story;

void StoryView::OnWake()
{
    page->onClick.Subscribe(*this, [this] { Turn(); });
    buttonSkip->onClick.Subscribe(*this, [this] { AskToSkip().EndWith(Token()).Forget(); });
    buttonAuto->onClick.Subscribe(*this, [this] {
        SetAuto(!isAuto);
        onAuto.Send(isAuto);
    });
}

Task<> StoryView::Read(Player& player)
{
    auto happens = player.onStep.Subscribe([this](Modules::Story::Step const& step) { Happen(step); });
    while (!isSkipped)
    {
        auto waits = player.Next();
        Show(player);
        if (waits == Waits::Ended)
            break;
        if (waits == Waits::ForReader)
            co_await Say(player);
        else if (waits == Waits::ForAnswer)
            player.Choose(co_await Ask(player.Present().answers));
        else if (waits == Waits::ForTime)
            co_await RealSeconds(player.Present().seconds, Token());
        else
        {
            isPaused = true;
            onPause.Send();
            co_await Until([this] { return !isPaused || isSkipped; }, Token());
        }
    }
}

void StoryView::Happen(Modules::Story::Step const& step)
{
    auto const& words = Vocabulary::Get();
    if (step.kind == StepKind::Music)
        Sound::Bgm(Modules::Cue{words.music.at(step.who), "bgm_" + step.who});
    else if (step.kind == StepKind::Sound)
        Sound::Se(Modules::Cue{words.sounds.at(step.who), "se_" + step.who});
}

Task<> StoryView::Say(Player& player)
{
    auto const& step = player.Present();
    auto text = player.Filled(step.text);
    log.push_back({step.who, text});
    speech->SetActive(true);
    speech->Say(step.who, std::move(text));
    co_await WaitForReader();
}

/// The first touch shows the whole text, the next one goes on. What reads by itself leaves time to read.
Task<> StoryView::WaitForReader()
{
    isTurned = false;
    co_await Until([this] { return speech->IsTyped() || isSkipped; }, Token());
    auto since = GetClock().unscaledTime;
    co_await Until([&] {
        return isTurned || isSkipped || (isAuto && GetClock().unscaledTime - since > speech->ReadingSeconds());
    }, Token());
}

Task<size_t> StoryView::Ask(std::vector<Answer> const&)
{
    co_return 0;
}

void StoryView::Turn()
{
    if (speech->IsTyped())
        isTurned = true;
    else
        speech->TypeAll();
}

void StoryView::SetAuto(bool isOn)
{
    isAuto = isOn;
    if (auto* icon = buttonAuto->Object().Find("icon"))
        icon->Get<Image>()->SetColor(*ParseColor(isOn ? "lamp" : "sand"));
}

/// The story doesn't read on while the window asks.
Task<> StoryView::AskToSkip()
{
    if (summary.text.empty())
        co_return Skip();

    bool wasAuto = std::exchange(isAuto, false);
    auto answer = co_await DialogManager::Open<StorySummaryWindow>(summary);
    isAuto = wasAuto;
    if (answer == WindowResult::Ok)
        Skip();
}

}
