// Newcomers: one who does as he is told, and one who doesn't.
#include "data/system/TutorialManager.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/Sight.h"
#include "platform/Clock.h"
#include "platform/Frame.h"
#include "platform/ui/UiInput.h"
#include "ui/tutorial/Spotlight.h"
#include "utility/EngineUtility.h"

#include <random>

namespace ziz::devkit {

namespace {

using Words = PlayScript::Words;

constexpr double patience = 40;

bool IsSeen(std::string_view text)
{
    return std::ranges::any_of(VisibleTexts(), [&](auto const& seen) { return seen.text.find(text) != seen.text.npos; });
}

bool IsTold()
{
    return std::ranges::any_of(VisibleTexts(), [](auto const& seen) { return seen.text == "通信"; });
}

/// A step of the tutorial, or a text that can be seen.
std::function<bool()> GoalFrom(Words const& words)
{
    auto const& goal = WordAt(words, 1, "what to wait for");
    if (auto const step = ParseNumber<int>(goal))
        return [step] { return TutorialManager::Instance().Step() >= *step; };
    return [goal] { return IsSeen(goal); };
}

/// Where a newcomer is to press.
std::optional<glm::vec2> LitPlace()
{
    auto const* light = EngineUtility::FindObjectOfType<Spotlight>();
    auto const* lit = light ? light->Lit() : nullptr;
    if (!lit || !UiInput::Get().IsEnabled())
        return std::nullopt;
    return lit->WorldRect().Center();
}

/// Presses what is lit, again and again, and photographs it before.
Task<> Learn(PlayScript& script, std::function<bool()> isDone, std::string pictures)
{
    constexpr int most = 60;
    int count = 0;
    double last = GetClock().unscaledTime;
    for (; !isDone(); co_await NextFrame())
    {
        Words const picture{"shot", fmt::format("{}-{:02}", pictures, count + 1)};
        if (GetClock().unscaledTime - last > patience || count > most)
            throw PlayScript::Failure(fmt::format("step {} leads nowhere", TutorialManager::Instance().Step()));
        if (IsTold())
        {
            auto const skip = FindPlace("buttonSkip", 1, true);
            if (!skip)
                continue;  // the story goes away
            co_await TouchNow(script, skip->Center());
        }
        else if (LitPlace())
        {
            if (!pictures.empty())
                co_await RunPlayCommand(script, picture);
            ++count;
            if (auto const place = LitPlace())
                co_await TouchNow(script, *place);
        }
        else
            continue;
        last = GetClock().unscaledTime;
    }
}

/// Touches anything anywhere, and only now and then what he is shown.
Task<> Stray(PlayScript& script, std::function<bool()> isDone, uint32_t seed)
{
    constexpr int inVain = 6;
    std::mt19937 chance{seed};
    std::uniform_real_distribution<float> anywhere(0.01f, 0.99f);
    double const end = GetClock().unscaledTime + 20 * patience;
    for (int touches = 0; !isDone(); ++touches)
    {
        if (GetClock().unscaledTime > end)
            throw PlayScript::Failure(fmt::format("he is stuck at step {}", TutorialManager::Instance().Step()));
        glm::vec2 const part{anywhere(chance), anywhere(chance)};
        auto const lit = touches % inVain == 0 ? LitPlace() : std::nullopt;
        co_await TouchNow(script, lit.value_or(part * glm::vec2(GetFrame().size)));
    }
}

}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("learn", [](PlayScript& script, Words const& words) {
        return Learn(script, GoalFrom(words), WordOr(words, 2, ""));
    });
    PlayScript::AddCommand("stray", [](PlayScript& script, Words const& words) {
        return Stray(script, GoalFrom(words), NumberAt(words, 2, 0u));
    });
});

}
