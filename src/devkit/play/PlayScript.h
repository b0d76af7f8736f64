// Plays the game as a person would, by a text file of commands. docs/play-scripts.md tells them all.
#pragma once

#include "devkit/play/LogWatch.h"
#include "platform/Program.h"
#include "platform/Task.h"

namespace ziz::devkit {

struct PlayOptions
{
    std::string file;
    std::string shots;        ///< where screenshots go; none are written without it
    int fromLine = 1;         ///< where a restarted program goes on
    std::string device;       ///< one of several that share the game server; the first has no name
};

class PlayScript
{
public:
    PlayScript(Program& program, PlayOptions options);

    /// Runs frames until the script has ended. False if a line failed; then it has said why.
    bool Run();

    /// The line on which the program is to be started anew, with all it has stored; 0 if the script is done.
    int RestartLine() const { return restartLine; }
    std::string const& Device() const { return options.device; }

    using Words = std::vector<std::string>;
    using Command = std::function<Task<>(PlayScript&, Words const&)>;

    /// Adds a command of another part of the program, such as "server".
    static void AddCommand(std::string name, Command command);

    /// `static PlayScript::Family const family([] {…});` adds commands, and all that they need, when a script is played.
    struct Family
    {
        explicit Family(void (*add)());
    };

    /// What a command fails with.
    struct Failure : std::runtime_error
    {
        using runtime_error::runtime_error;
    };

private:
    friend struct PlayCommands;

    void RunFrame();
    /// Ctrl-C, also without a window.
    void HearSignals();
    Task<> RunLines();
    void Report(int line, std::string const& text, std::string const& reason);
    /// `take` gets the next picture, if there is a folder for any.
    void TakePicture(std::function<void(Bitmap const&)> take);
    void Save(std::string const& name, Bitmap const& picture) const;
    void Send(InputEvent event) { input.push_back(std::move(event)); }

    Program& program;
    PlayOptions options;
    std::vector<std::string> lines;
    std::vector<InputEvent> input;
    LogWatch log;
    std::function<void(Bitmap const&)> wantedPicture;
    int restartLine = 0;
    int line = 0;            ///< that runs now
    int askedLine = 0;       ///< the last one during which something was asked for or downloaded
    double lineBegan = 0;    ///< in the game's time
    bool hasFailed = false;
};

}
