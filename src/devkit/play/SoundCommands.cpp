// Hears what plays.
#include "devkit/play/PlayCommands.h"
#include "framework/sound/SoundManagement.h"

namespace ziz::devkit {

namespace {

std::vector<std::string> begun;

bool IsHeard(std::string const& name)
{
    return std::ranges::count(begun, name)
        || std::ranges::any_of(SoundManagement::Instance().Playing(), [&](auto const& sound) { return sound->GetCue().name == name; });
}

Task<> Hears(PlayScript&, PlayScript::Words words)
{
    if (words.size() < 2)
        throw PlayScript::Failure("the name of a sound is missing");
    auto const& name = words[1];
    double const patience = words.size() > 2 ? std::stod(words[2]) : 15;
    if (bool const hasCome = co_await Comes([&] { return IsHeard(name); }, patience); !hasCome)
        throw PlayScript::Failure(fmt::format("it is not heard, but {}", begun.empty() ? "nothing new" : fmt::format("{}", fmt::join(begun, ", "))));
    begun.clear();
}

}

static PlayScript::Family const family([] {
    auto& sounds = SoundManagement::Instance();
    sounds.onPlay.Subscribe(sounds, [](auto const& sound) { begun.push_back(sound->GetCue().name); });
    PlayScript::AddCommand("hears", &Hears);
});

}
