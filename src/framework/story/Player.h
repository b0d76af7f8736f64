// Runs a story step by step. It knows no widgets: a screen shows what it says, a test reads on by itself.
#pragma once

#include "framework/story/Vocabulary.h"
#include "platform/Event.h"

namespace Modules::Story {

/// What the story waits for.
ENUM(Waits, ForReader, ForAnswer, ForTime, ForGame, Ended)

struct Person
{
    std::string who;               ///< empty if nobody stands here
    Face face = Face::calm;
    Stance stance;
};

class Player
{
public:
    explicit Player(std::shared_ptr<Script const> script) : script(std::move(script)) {}
    Player(Player const&) = delete;

    /// Goes on to what somebody must wait for.
    Waits Next();
    /// Takes one of the answers of the present choice.
    void Choose(size_t answer);
    /// Nothing more happens.
    void End();

    /// What it waits for; `Ended` before the first step, too.
    Waits Waiting() const { return waiting; }
    /// The step that is waited for.
    Step const& Present() const { return script->steps[at - 1]; }
    /// With the story's parameters filled in.
    std::string Filled(std::string_view text) const;
    /// Of the present step; empty for narration.
    std::string Speaker() const { return Filled(Present().who); }

    std::array<Person, 3> const& People() const { return people; }
    std::string const& Place() const { return place; }
    std::string const& Music() const { return music; }
    /// Where this speaker stands; none for a voice.
    std::optional<Side> SideOf(std::string_view speaker) const;

    /// Where the reader is: a text that `Continue` of a new player of the same story understands.
    std::string Bookmark() const;
    /// False if it isn't a place of this story: then it stands at the beginning.
    bool Continue(std::string_view bookmark);

    /// Each step as it happens, but not those that `Continue` passes.
    Event<Step const&> onStep;
    /// "{PlayerName}" in texts.
    std::map<std::string, std::string, std::less<>> parameters;

private:
    Waits Do(Step const& step);
    void Show(Step const& step);
    void Leave(std::string_view who);

    std::shared_ptr<Script const> script;
    size_t at = 0;                 ///< the step behind the present one
    size_t waits = 0;              ///< how often somebody was waited for
    Waits waiting = Waits::Ended;
    std::vector<size_t> answers;   ///< all that were given
    std::array<Person, 3> people;
    std::string place, music;
};

}
