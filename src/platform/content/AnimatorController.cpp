#include "platform/content/AnimatorController.h"

#include "platform/content/LineReader.h"
#include "platform/content/Nesting.h"

namespace platform {

namespace {

/// "Speed > 0.5", "IsMoving" or "not IsMoving"
AnimatorCondition ReadCondition(LineReader& line)
{
    using Test = AnimatorCondition::Test;
    constexpr std::pair<char, Test> comparisons[] = {{'=', Test::Equal}, {'>', Test::Greater}, {'<', Test::Less}};

    if (line.TakeWord("not"))
        return {line.Word("the name of a parameter"), Test::IsNotSet};
    AnimatorCondition condition{.parameter = line.Word("the name of a parameter")};
    for (auto [symbol, test] : comparisons)
        if (line.Take(symbol))
        {
            condition.test = test;
            line.Value(TypeOf<float>, &condition.value);
        }
    return condition;
}

/// What stands behind "go": "Run when IsMoving, Speed > 0.5"
AnimatorRule ReadRule(LineReader& line)
{
    AnimatorRule rule{.target = line.Word("the name of a state")};
    if (!line.TakeWord("when"))
        line.Fail("\"when\" and a condition behind the state");
    do
        rule.conditions.push_back(ReadCondition(line));
    while (line.Take(','));
    line.End();
    return rule;
}

void ReadStateLine(LineReader& line, AnimatorState& state)
{
    if (line.TakeWord("go"))
        state.rules.push_back(ReadRule(line));
    else if (state.Read(line))
        line.End();
    else
        line.Members(AnimatorState::Fields(), &state);
}

/// Replaces a state of this name that came from another file.
void Add(AnimatorController& controller, AnimatorState state)
{
    if (!state.like.empty())
    {
        auto const* base = controller.Find(state.like);
        if (!base)
            throw ContentError(fmt::format("{} has no state \"{}\" above \"{}\", which is like it", controller.name, state.like, state.name));
        state.TakeFrom(*base);
        state.weapon = state.weapon.empty() ? base->weapon : state.weapon;
    }
    state.Finish();
    auto known = std::ranges::find(controller.states, state.name, &AnimatorState::name);
    if (known == controller.states.end())
        controller.states.push_back(std::move(state));
    else
        *known = std::move(state);
}

void Read(ContentFile const& file, std::filesystem::path const& folder, AnimatorController& controller)
{
    for (auto const& top : file.Lines())
        file.Guard(top.number, [&] {
            LineReader line(file, top);
            if (line.TakeWord("go"))
                return controller.rules.push_back(ReadRule(line));

            if (line.TakeWord("like"))
            {
                auto const other = AnimatorController::Load(folder / (line.Word("the name of a file") + ".anim"));
                controller.states = other->states;
                controller.rules = other->rules;
                return line.End();
            }

            AnimatorState state;
            state.name = line.Word("the name of a state");
            line.Members(AnimatorState::Fields(), &state);
            for (auto const& below : top.below)
                file.Guard(below.number, [&] {
                    LineReader stateLine(file, below);
                    ReadStateLine(stateLine, state);
                });
            Add(controller, std::move(state));
        });
}

}

AnimatorState const* AnimatorController::Find(std::string_view state) const
{
    auto found = std::ranges::find(states, state, &AnimatorState::name);
    return found == states.end() ? nullptr : &*found;
}

std::shared_ptr<AnimatorController const> AnimatorController::Load(std::filesystem::path const& path)
{
    static std::map<std::filesystem::path, std::weak_ptr<AnimatorController const>> loaded;
    if (auto known = loaded[path].lock())
        return known;

    Nesting const reading(path.filename().string());
    auto controller = std::make_shared<AnimatorController>();
    controller->name = path.filename().string();
    if (auto file = ContentFile::Open(path, "its states count as finished"))
        Read(*file, path.parent_path(), *controller);
    loaded[path] = controller;
    return controller;
}

}
