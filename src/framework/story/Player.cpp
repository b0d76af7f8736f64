#include "framework/story/Player.h"

#include "utility/Numbers.h"
#include "utility/Text.h"

namespace Modules::Story {

Waits Player::Next()
{
    // Jumps that lead round without a word would never come back.
    for (size_t steps = 0; at < script->steps.size() && steps <= script->steps.size(); ++steps)
    {
        auto const& step = script->steps[at++];
        Show(step);
        onStep.Send(step);
        waiting = Do(step);
        if (waiting == Waits::Ended)
            continue;
        ++waits;
        return waiting;
    }
    End();
    return Waits::Ended;
}

void Player::End()
{
    at = script->steps.size();
    waiting = Waits::Ended;
}

/// `Ended` if nobody waits for this step.
Waits Player::Do(Step const& step)
{
    switch (step.kind)
    {
    case StepKind::Say: return Waits::ForReader;
    case StepKind::Choice: return Waits::ForAnswer;
    case StepKind::Wait: return Waits::ForTime;
    case StepKind::Pause: return Waits::ForGame;
    case StepKind::Go: at = step.target; break;
    case StepKind::End: End(); break;
    default: break;
    }
    return Waits::Ended;
}

void Player::Choose(size_t answer)
{
    auto const& step = Present();
    if (step.kind != StepKind::Choice || answer >= step.answers.size())
        return;
    answers.push_back(answer);
    at = step.answers[answer].target;
}

/// What the step changes of the picture.
void Player::Show(Step const& step)
{
    switch (step.kind)
    {
    case StepKind::Place:
        place = step.who;
        people = {};
        break;
    case StepKind::Music: music = step.who; break;
    case StepKind::Leave: Leave(step.who); break;
    case StepKind::Enter:
        Leave(step.who);
        people[size_t(step.side)] = {step.who, step.face.value_or(Face::calm)};
        break;
    case StepKind::Stance:
        for (auto& person : people)
            if (person.who == step.who)
                person.stance = step.stance;
        break;
    case StepKind::Say:
        if (auto side = SideOf(step.who); side && step.face)
            people[size_t(*side)].face = *step.face;
        break;
    default: break;
    }
}

void Player::Leave(std::string_view who)
{
    for (auto& person : people)
        if (person.who == who)
            person = {};
}

std::optional<Side> Player::SideOf(std::string_view speaker) const
{
    auto const& speakers = Vocabulary::Get().speakers;
    auto known = speakers.find(speaker);
    if (known == speakers.end())
        return {};
    auto found = std::ranges::find(people, known->second, &Person::who);
    return found == people.end() ? std::nullopt : std::optional(Side(found - people.begin()));
}

std::string Player::Filled(std::string_view text) const
{
    std::string filled(text);
    for (auto const& [name, value] : parameters)
        filled = Replace(filled, "{" + name + "}", Replace(value, "<", "＜"));  // a player's name may look like a tag
    return filled;
}

std::string Player::Bookmark() const
{
    return fmt::format("{};{}", waits, fmt::join(answers, ","));
}

bool Player::Continue(std::string_view bookmark)
{
    auto parts = Split(bookmark, ";");
    auto wanted = ParseNumber<size_t>(parts[0]);
    if (parts.size() != 2 || !wanted)
        return false;

    Player reader(script);
    auto given = parts[1].empty() ? std::vector<std::string>() : Split(parts[1], ",");
    auto answer = given.begin();
    while (reader.waits < *wanted)
    {
        auto waiting = reader.Next();
        if (waiting == Waits::Ended)
            return false;
        if (waiting != Waits::ForAnswer || answer == given.end())
            continue;
        auto number = ParseNumber<size_t>(*answer++);
        if (!number || *number >= reader.Present().answers.size())
            return false;
        reader.Choose(*number);
    }

    at = reader.at;
    waits = reader.waits;
    waiting = reader.waiting;
    answers = std::move(reader.answers);
    people = std::move(reader.people);
    place = std::move(reader.place);
    music = std::move(reader.music);
    return true;
}

}
