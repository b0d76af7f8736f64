// Touches whatever is seen, with the back key in between.
#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/window/DialogManager.h"
#include "devkit/play/PlayCommands.h"
#include "devkit/play/Sight.h"
#include "platform/Clock.h"
#include "platform/ui/UiInput.h"
#include "utility/Scenes.h"

#include <random>

namespace ziz::devkit {

namespace {

using Words = PlayScript::Words;

/// These end the program or the account.
constexpr std::string_view forbidden[] = {"ゲームを終了しますか？", "アカウントを削除", "アカウント削除", "引き継"};

std::vector<SeenText> Touchable()
{
    auto texts = VisibleTexts();
    std::erase_if(texts, [](auto const& one) { return !one.canBeTouched; });
    return texts;
}

bool IsForbidden(std::vector<SeenText> const& texts)
{
    return std::ranges::any_of(texts, [](auto const& seen) {
        return std::ranges::any_of(forbidden, [&](auto text) { return seen.text.find(text) != seen.text.npos; });
    });
}

std::string Where()
{
    auto const& scenes = SceneManager::Instance();
    std::string where;
    for (auto const& instance : scenes.LoadedScenesInstances())
        if (instance->IsEnable())
            where += fmt::format("{} ", ToString(instance->Identifier()));
    return where;
}

Task<> UntilHeCanGoOn()
{
    constexpr double patience = 90;
    auto const isFree = [] {
        bool const isChanging = SceneManager::Instance().IsTransition() && !DialogManager::Instance().GetFrontWindow();
        return !isChanging && UiInput::Get().IsEnabled() && !Touchable().empty();
    };
    if (bool const canGoOn = co_await Comes(isFree, patience); !canGoOn)
        throw PlayScript::Failure(fmt::format("the player is stuck at {}: transition {}, input {}", Where(), SceneManager::Instance().IsTransition(),
                                              UiInput::Get().IsEnabled()));
}

Task<> Roam(PlayScript& script, double seconds, uint32_t seed)
{
    std::mt19937 chance{seed};
    auto const draw = [&](int count) { return std::uniform_int_distribution(0, count - 1)(chance); };
    std::map<std::string, int> touched;
    for (double const end = GetClock().unscaledTime + seconds; GetClock().unscaledTime < end;)
    {
        co_await UntilHeCanGoOn();
        auto texts = Touchable();
        if (IsForbidden(texts))
        {
            BackKeyManager::Instance().Press();
            co_await RealSeconds(1);
            continue;
        }
        std::ranges::shuffle(texts, chance);
        auto const& chosen = *std::ranges::min_element(texts, {}, [&](auto const& one) { return touched[Where() + one.text]; });
        ++touched[Where() + chosen.text];
        Log("[Roam] {}: {}", Where(), chosen.text);
        co_await TouchNow(script, chosen.place.Center());
        if (draw(3) == 0)
        {
            for (int frames = draw(40); frames > 0; --frames)
                co_await NextFrame();
            Log("[Roam] back");
            BackKeyManager::Instance().Press();
        }
        if (draw(2) == 0)
            co_await RealSeconds(draw(3));
    }
}

}

static PlayScript::Family const family([] {
    PlayScript::AddCommand("roam", [](PlayScript& script, Words const& words) {
        return Roam(script, NumberAt(words, 1, 600.0), NumberAt(words, 2, 0u));
    });
});

}
