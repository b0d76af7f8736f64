// The states an animator can be in, read from a text file. See docs/content.md.
#pragma once

#include "platform/content/Clip.h"

namespace platform {

struct AnimatorCondition
{
    enum class Test : uint8_t { IsSet, IsNotSet, Equal, Greater, Less };

    std::string parameter;
    Test test = Test::IsSet;
    float value = 0;
};

/// Goes to another state when all its conditions hold.
struct AnimatorRule
{
    std::vector<AnimatorCondition> conditions;
    std::string target;
};

struct AnimatorState : Clip
{
    std::string name;
    std::string like;              ///< the state that has all that this one leaves out
    std::string tag;
    std::string next;              ///< what follows when its time is over
    std::string speedParameter;    ///< its value multiplies the speed
    float speed = 1;
    int layer = 0;
    std::string weapon;            ///< what the hands are made for
    std::vector<AnimatorRule> rules;

    FIELDS(AnimatorState, length, tag, next, speedParameter, speed, layer, loop, like, stride, weapon)
};

struct AnimatorController
{
    std::string name;
    std::vector<AnimatorState> states;     ///< the first of a layer is where it begins
    std::vector<AnimatorRule> rules;       ///< from any state

    /// Null if there is none.
    AnimatorState const* Find(std::string_view state) const;

    /// A missing file gives one line in the log and no states. So does each broken line, which is left out.
    static std::shared_ptr<AnimatorController const> Load(std::filesystem::path const& file);
};

}
