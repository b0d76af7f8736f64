// Hears what plays.
#include "devkit/play/PlayCommands.h"
#include "framework/sound/SoundManagement.h"

namespace ziz::devkit {

namespace {

std::vector<std::string> begun;

bool IsPlaying(std::string const& name)
{
    return std::ranges::any_of(SoundManagement::Instance().Playing(), [&](auto const& sound) { return sound->GetCue().name == name; });
}

Task<bool> ComesToBe(PlayScript::Words words, std::function<bool(std::string const&)> wanted)
{
    auto const& name = WordAt(words, 1, "the name of a sound");
    co_return co_await Comes([&] { return wanted(name); }, NumberAt(words, 2, 15.0));
}

Task<> Silent(PlayScript&, PlayScript::Words words)
{
    if (bool const isSilent = co_await ComesToBe(words, std::not_fn(IsPlaying)); !isSilent)
        throw PlayScript::Failure("it is still heard");
}

Task<> Hears(PlayScript&, PlayScript::Words words)
{
    auto const isHeard = [](std::string const& name) { return std::ranges::count(begun, name) || IsPlaying(name); };
    if (bool const hasCome = co_await ComesToBe(words, isHeard); !hasCome)
        throw PlayScript::Failure(fmt::format("it is not heard, but {}", begun.empty() ? "nothing new" : fmt::format("{}", fmt::join(begun, ", "))));
    begun.clear();
}

}

static PlayScript::Family const family([] {
    auto& sounds = SoundManagement::Instance();
    sounds.onPlay.Subscribe(sounds, [](auto const& sound) { begun.push_back(sound->GetCue().name); });
    PlayScript::AddCommand("hears", &Hears);
    PlayScript::AddCommand("silent", &Silent);
});

}
