// A story as its writers write it: one step a line. docs/stories.md tells the words.
#pragma once

#include "framework/assets/AssetKind.h"
#include "platform/Enum.h"
#include "platform/content/ContentFile.h"
#include "platform/graphics/Color.h"

namespace Modules::Story {

ENUM(StepKind, Say, Enter, Leave, Stance, Place, Music, Sound, Choice, Go, Wait, Shake, Flash, Pause, Message, End)
ENUM(Side, left, centre, right)
ENUM(Face, calm, glad, angry, sad, surprised, determined)

/// How somebody stands in his place.
struct Stance
{
    glm::vec2 shift{0};            ///< in units of the canvas
    float scale = 1;
    Color color = White;
};

struct Answer
{
    std::string text;
    size_t target = 0;             ///< the step that follows it
    std::optional<glm::vec2> place;  ///< of its own, apart from the others
};

struct Step
{
    int line = 0;                  ///< of the file
    StepKind kind = StepKind::End;
    std::string who;               ///< the speaker, none for narration; or what is shown, heard or sent
    std::string text;
    Side side = Side::centre;
    std::optional<Face> face;
    Stance stance;
    float seconds = 0;
    size_t target = 0;
    std::vector<Answer> answers;
};

struct Script
{
    std::string name;
    std::string summary;           ///< for players who skip
    std::vector<Step> steps;       ///< ends with an End
    std::vector<std::string> errors;   ///< each names its line, which is left out

    static Script Read(ContentFile const& file);
    /// `story/NAME.txt`, as it came with the program. Null if there is none.
    static std::shared_ptr<Script const> Load(std::string const& name);
};

}

namespace Modules {

template <>
struct AssetKind<Story::Script>
{
    static std::shared_ptr<Story::Script const> Read(AssetContent content);
};

}
