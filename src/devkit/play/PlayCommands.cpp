#include "devkit/play/PlayCommands.h"

#include "app/scene/SceneManager.h"
#include "devkit/play/Sight.h"
#include "platform/Frame.h"
#include "platform/MouseKeys.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiInput.h"

#include <csignal>
#include <sys/resource.h>

namespace ziz::devkit {

using Words = PlayScript::Words;
using Failure = PlayScript::Failure;

namespace {

constexpr double patience = 15;

/// Where it is down between two commands.
std::optional<glm::vec2> finger;

bool IsVisible(std::string const& wanted)
{
    return FindPlace(wanted).has_value();
}

Task<> WaitUntil(std::function<bool()> condition, double seconds, std::string failure)
{
    if (bool const hasCome = co_await Comes(std::move(condition), seconds); !hasCome)
        throw Failure(failure);
}

}

std::string const& WordAt(Words const& words, size_t place, std::string_view what)
{
    if (place >= words.size())
        throw Failure(fmt::format("{} is missing", what));
    return words[place];
}

std::string WordOr(Words const& words, size_t place, std::string_view otherwise)
{
    return place < words.size() ? words[place] : std::string(otherwise);
}

Task<> TouchNow(PlayScript& script, glm::vec2 place)
{
    place /= glm::vec2(GetFrame().size);
    Words const down{"finger", fmt::to_string(place.x), fmt::to_string(place.y)}, up{"lift"};
    co_await RunPlayCommand(script, down);
    co_await RunPlayCommand(script, up);
}

Task<bool> Comes(std::function<bool()> condition, double seconds)
{
    auto const end = GetClock().unscaledTime + seconds;
    co_await Until([&] { return condition() || GetClock().unscaledTime >= end; });
    co_return condition();
}

/// One function for each command. They may drive the script's input.
struct PlayCommands
{
    static Task<> Frames(int count)
    {
        for (; count > 0; --count)
            co_await NextFrame();
    }

    /// Waits until the text is there, stands still, and a touch of it counts.
    static Task<glm::vec2> PlaceToTouch(Words words)
    {
        auto wanted = WordAt(words, 1, "the text to touch");
        auto which = NumberAt(words, 2, size_t(1));
        std::optional<Rect> before;
        co_await WaitUntil([&] {
            auto place = FindPlace(wanted, which, true);
            bool isStill = place && place == before;
            before = place;
            return isStill && UiInput::Get().IsEnabled() && !UiInput::Get().IsEcho(place->Center());
        }, patience, fmt::format("\"{}\" can't be seen, or nothing can be touched", wanted));
        co_return before->Center();
    }

    static Task<> Move(PlayScript& script, glm::vec2 from, glm::vec2 to, double seconds)
    {
        int steps = std::max(1, int(seconds * 60));
        for (int i = 1; i <= steps; ++i)
        {
            co_await NextFrame();
            script.Send({.kind = InputKind::PointerMove, .position = glm::mix(from, to, float(i) / float(steps))});
        }
        co_await NextFrame();
    }

    static Task<> Touch(PlayScript& script, glm::vec2 from, glm::vec2 to, double seconds)
    {
        script.Send({.kind = InputKind::PointerDown, .position = from});
        co_await Move(script, from, to, seconds);
        script.Send({.kind = InputKind::PointerUp, .position = to});
        co_await Frames(2);
    }

    static Task<> Tap(PlayScript& script, Words words)
    {
        auto place = co_await PlaceToTouch(words);
        co_await Touch(script, place, place, 0);
    }

    static Task<> Hold(PlayScript& script, Words words)
    {
        auto seconds = NumberAt(words, 2, 1.0);
        words.resize(2);
        auto place = co_await PlaceToTouch(words);
        co_await Touch(script, place, place, seconds);
    }

    /// By parts of the window's height: `drag "text" 0 0.5` moves up by half the window.
    static Task<> Drag(PlayScript& script, Words words)
    {
        glm::vec2 by(NumberAt(words, 2), NumberAt(words, 3));
        words.resize(2);
        auto place = co_await PlaceToTouch(words);
        co_await Touch(script, place, place + by * float(GetFrame().size.y), 0.25);
    }

    /// Stays down until it is lifted.
    static Task<> Finger(PlayScript& script, Words words)
    {
        glm::vec2 const to = glm::vec2(NumberAt(words, 1, 0.5f), NumberAt(words, 2, 0.5f)) * glm::vec2(GetFrame().size);
        if (!finger)
            script.Send({.kind = InputKind::PointerDown, .position = to});
        auto const from = finger.value_or(to);
        finger = to;
        co_await Move(script, from, to, 0.25);
    }

    static Task<> Lift(PlayScript& script, Words)
    {
        script.Send({.kind = InputKind::PointerUp, .position = finger.value_or(glm::vec2(0))});
        finger.reset();
        co_await Frames(2);
    }

    static Task<> Type(PlayScript& script, Words words)
    {
        auto const& text = WordAt(words, 1, "the text to type");
        auto const* noted = text == "noted" ? std::getenv(NoteOf(words).c_str()) : nullptr;
        script.Send({.kind = InputKind::Text, .text = noted ? noted : text});
        co_await Frames(2);
    }

    /// The environment outlives a new start.
    static std::string NoteOf(Words const& words) { return "QEVARRO_NOTE_" + WordAt(words, words.size() - 1, "what to note"); }

    static Task<> Note(PlayScript&, Words words)
    {
        auto const texts = VisibleTexts();
        auto const found = std::ranges::find(texts, WordAt(words, 1, "the name of a text"), &SeenText::name);
        if (found == texts.end())
            throw Failure(fmt::format("there is no text {}", words[1]));
        setenv(NoteOf(words).c_str(), found->text.c_str(), true);
        co_return;
    }

    /// While screens change or wait for an answer, the key does nothing.
    static Task<> Back(PlayScript& script, Words)
    {
        bool wasCalm = false;
        co_await WaitUntil([&] {
            bool const isCalm = !SceneManager::Instance().IsTransition() && UiInput::Get().IsEnabled();
            return std::exchange(wasCalm, isCalm) && isCalm;  // a new screen may ask for something at once
        }, patience, "the screen is still changing");
        co_await Press(script, Key::Escape);
    }

    static Task<> Press(PlayScript& script, platform::Key key)
    {
        script.Send({.kind = InputKind::KeyDown, .key = key});
        script.Send({.kind = InputKind::KeyUp, .key = key});
        co_await Frames(2);
    }

    static Task<> Enter(PlayScript& script, Words) { return Press(script, Key::Enter); }
    static Task<> RightClick(PlayScript& script, Words) { return Press(script, RightMouseButton); }

    /// Over the middle of the window.
    static Task<> Wheel(PlayScript& script, Words words)
    {
        script.Send({.kind = InputKind::Wheel, .position = glm::vec2(GetFrame().size) / 2.f, .wheel = {0, NumberAt(words, 1, -1.f)}});
        co_await Frames(2);
    }

    static Task<> Expect(PlayScript&, Words words)
    {
        auto wanted = WordAt(words, 1, "the expected text");
        if (!IsVisible(wanted))
            throw Failure(fmt::format("\"{}\" can't be seen", wanted));
        co_return;
    }

    static Task<> Wait(PlayScript&, Words words)
    {
        auto wanted = WordAt(words, 1, "the text to wait for");
        auto seconds = NumberAt(words, 2, patience);
        co_await WaitUntil([&] { return IsVisible(wanted); }, seconds, fmt::format("\"{}\" did not come within {} seconds", wanted, seconds));
    }

    static Task<> Gone(PlayScript&, Words words)
    {
        auto wanted = WordAt(words, 1, "the text that goes");
        auto seconds = NumberAt(words, 2, patience);
        co_await WaitUntil([&] { return !IsVisible(wanted); }, seconds, fmt::format("\"{}\" is still there after {} seconds", wanted, seconds));
    }

    static Task<> Pause(PlayScript&, Words words) { co_await RealSeconds(NumberAt(words, 1, 1.0)); }

    static Task<> Shot(PlayScript& script, Words words)
    {
        constexpr double longestMotion = 0.3;
        co_await RealSeconds(longestMotion);
        for (auto const& seen : VisibleTexts())
            if (seen.isFieldName)
                throw Failure(fmt::format("Players would read \"{}\": its layout has nothing for this field", seen.text));
        script.TakePicture([&script, name = WordAt(words, 1, "the screenshot's name")](Bitmap const& picture) { script.Save(name, picture); });
        co_await Frames(2);
    }

    /// At least a frame apart, half as large, in rows of four.
    static Task<> Film(PlayScript& script, Words words)
    {
        constexpr int columns = 4, rows = 6, smaller = 2;
        auto const name = WordAt(words, 1, "the film's name");
        auto const seconds = NumberAt(words, 2, 6.0);
        auto const sheet = std::make_shared<Bitmap>();
        for (int number = 0; number < columns * rows; ++number)
        {
            script.TakePicture([sheet, corner = glm::ivec2(number % columns, number / columns)](Bitmap const& picture) {
                auto const size = picture.size / smaller;
                if (sheet->pixels.empty())
                    *sheet = Bitmap(size * glm::ivec2(columns, rows));
                for (int y = 0; y < size.y; ++y)
                    for (int x = 0; x < size.x; ++x)
                        std::copy_n(picture.At(x * smaller, y * smaller), 4, sheet->At(corner.x * size.x + x, corner.y * size.y + y));
            });
            co_await RealSeconds(seconds / (columns * rows));
        }
        co_await Frames(2);
        if (!sheet->pixels.empty())
            script.Save(name, *sheet);
    }

    static Task<> Leave(PlayScript& script, Words)
    {
        script.Send({.kind = InputKind::FocusLost});
        co_await Frames(2);
    }

    static Task<> Return(PlayScript& script, Words)
    {
        script.Send({.kind = InputKind::FocusGained});
        co_await Frames(2);
    }

    /// A full one refuses every write. What the game server keeps is its own affair.
    static Task<> Disk(PlayScript&, Words words)
    {
        bool const isFull = WordAt(words, 1, "full or free") == "full";
        rlimit limit{};
        getrlimit(RLIMIT_FSIZE, &limit);
        limit.rlim_cur = isFull ? 0 : limit.rlim_max;
        signal(SIGXFSZ, SIG_IGN);  // an error, not the end of the program
        setrlimit(RLIMIT_FSIZE, &limit);
        co_return;
    }

    static Task<> Resize(PlayScript& script, Words words)
    {
        script.program.GetWindow().SetSize({NumberAt(words, 1, 1280), NumberAt(words, 2, 720)});
        script.Send({.kind = InputKind::Resize});
        co_await Frames(3);
    }

    static Task<> Error(PlayScript& script, Words words)
    {
        script.log.Expect(WordAt(words, 1, "the expected error"), words.back() != "maybe");
        co_return;
    }

    static Task<> Start(PlayScript&, Words) { co_return; }
};

static std::map<std::string, PlayScript::Command, std::less<>>& Commands()
{
    static std::map<std::string, PlayScript::Command, std::less<>> commands{
        {"start", &PlayCommands::Start}, {"tap", &PlayCommands::Tap},       {"hold", &PlayCommands::Hold},
        {"drag", &PlayCommands::Drag},   {"finger", &PlayCommands::Finger}, {"lift", &PlayCommands::Lift},
        {"type", &PlayCommands::Type},   {"note", &PlayCommands::Note},     {"back", &PlayCommands::Back},
        {"enter", &PlayCommands::Enter}, {"rightclick", &PlayCommands::RightClick}, {"wheel", &PlayCommands::Wheel},
        {"expect", &PlayCommands::Expect}, {"wait", &PlayCommands::Wait},   {"gone", &PlayCommands::Gone},
        {"pause", &PlayCommands::Pause}, {"shot", &PlayCommands::Shot},     {"leave", &PlayCommands::Leave},
        {"film", &PlayCommands::Film},   {"disk", &PlayCommands::Disk},
        {"return", &PlayCommands::Return}, {"resize", &PlayCommands::Resize}, {"error", &PlayCommands::Error}};
    return commands;
}

void PlayScript::AddCommand(std::string name, Command command)
{
    Commands()[std::move(name)] = std::move(command);
}

Task<> RunPlayCommand(PlayScript& script, Words const& words)
{
    auto command = Commands().find(words[0]);
    if (command != Commands().end())
        return command->second(script, words);

    std::string known;
    for (auto const& [name, ignored] : Commands())
        known += " " + name;
    throw Failure(fmt::format("there is no command \"{}\"; there are:{}", words[0], known));
}

}
