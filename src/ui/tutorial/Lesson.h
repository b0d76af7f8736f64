// One thing that a newcomer is shown: a line of `content/tutorial/lessons.txt`.
#pragma once

#include "platform/Enum.h"
#include "platform/Fields.h"

namespace ziz {

/// What follows from the touch on a lit control.
ENUM(LessonEnd,
     Leads,     ///< nothing more: the control leads on
     Once,      ///< this line doesn't come again at this step
     Next,      ///< the next step, of which only the device knows
     Look,      ///< the same, but there was nothing to press: any touch goes on
     Report)    ///< the next step, and the server keeps it

struct Lesson
{
    std::vector<int> steps;    ///< of the tutorial, at which it counts
    std::string place;         ///< the screen, or the window in front of it
    std::string story;         ///< is told first
    std::string light;         ///< the control, as `Spotlight::Find` knows it; empty if there is only the story
    std::string words;         ///< what the operator says beside it
    LessonEnd then = LessonEnd::Leads;

    static std::vector<Lesson> const& All();

    FIELDS(Lesson, steps, place, story, light, words, then)
};

}
