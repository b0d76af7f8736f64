// Newcomers: one who does as he is told, and one who doesn't.
#include "data/system/TutorialManager.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/Sight.h"
#include "platform/Clock.h"
#include "platform/Frame.h"
#include "platform/ui/UiInput.h"
#include "ui/tutorial/Spotlight.h"
#include "utility/EngineUtility.h"
#include "utility/Numbers.h"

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
    if (words.size() < 2)
        throw PlayScript::Failure("until when?");
    if (auto const step = ParseNumber<int>(words[1]))
        return [step] { return TutorialManager::Instance().Step() >= *step; };
    return [text = words[1]] { return IsSeen(text); };
}

/// What a newcomer is to press, in parts of the window.
std::optional<Rect> LitPlace()
{
    auto const* light = EngineUtility::FindObjectOfType<Spotlight>();
    auto const* lit = light ? light->Lit() : nullptr;
    if (!lit || !UiInput::Get().IsEnabled())
        return std::nullopt;
    auto const place = lit->WorldRect();
    glm::vec2 const window(GetFrame().size);
    return Rect{place.min / window, place.max / window};
}

Task<> Touch(PlayScript& script, glm::vec2 place)
{
    Words const down{"finger", fmt::to_string(place.x), fmt::to_string(place.y)}, up{"lift"};
    co_await RunPlayCommand(script, down);
    co_await RunPlayCommand(script, up);
}

/// Presses what is lit, again and again, and photographs it before.
Task<> Learn(PlayScript& script, std::function<bool()> isDone, std::string pictures)
{
    constexpr int most = 60;
    int count = 0;
    double last = GetClock().unscaledTime;
    for (; !isDone(); co_await NextFrame())
    {
        Words const skip{"tap", "buttonSkip"}, picture{"shot", fmt::format("{}-{:02}", pictures, count + 1)};
        if (GetClock().unscaledTime - last > patience || count > most)
            throw PlayScript::Failure(fmt::format("step {} leads nowhere", TutorialManager::Instance().Step()));
        if (IsTold())
            co_await RunPlayCommand(script, skip);
        else if (LitPlace())
        {
            if (!pictures.empty())
                co_await RunPlayCommand(script, picture);
            ++count;
            if (auto const place = LitPlace())
                co_await Touch(script, place->Center());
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
        glm::vec2 place{anywhere(chance), anywhere(chance)};
        if (auto const lit = LitPlace(); lit && touches % inVain == 0)
            place = lit->Center();
        co_await Touch(script, place);
    }
}

}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("learn", [](PlayScript& script, Words const& words) {
        return Learn(script, GoalFrom(words), words.size() > 2 ? words[2] : "");
    });
    PlayScript::AddCommand("stray", [](PlayScript& script, Words const& words) {
        auto const seed = words.size() > 2 ? ParseNumber<uint32_t>(words[2]) : std::nullopt;
        return Stray(script, GoalFrom(words), seed.value_or(0));
    });
});

}
