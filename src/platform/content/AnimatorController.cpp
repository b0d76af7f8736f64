#include "platform/content/AnimatorController.h"

#include "platform/content/LineReader.h"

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

void Read(ContentFile const& file, AnimatorController& controller)
{
    for (auto const& top : file.Lines())
        file.Guard(top.number, [&] {
            LineReader line(file, top);
            if (line.TakeWord("go"))
                return controller.rules.push_back(ReadRule(line));

            auto& state = controller.states.emplace_back();
            state.name = line.Word("the name of a state");
            line.Members(AnimatorState::Fields(), &state);
            for (auto const& below : top.below)
                file.Guard(below.number, [&] {
                    LineReader stateLine(file, below);
                    ReadStateLine(stateLine, state);
                });
            state.Finish();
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

    auto controller = std::make_shared<AnimatorController>();
    controller->name = path.filename().string();
    if (auto file = ContentFile::Open(path, "its states count as finished"))
        Read(*file, *controller);
    loaded[path] = controller;
    return controller;
}

}
