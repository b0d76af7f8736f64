// Leads a newcomer by the hand from home to his first quest. `content/tutorial/lessons.txt` lists what is told and lit where.
#pragma once

#include "platform/Task.h"
#include "ui/tutorial/Lesson.h"
#include "ui/tutorial/Spotlight.h"
#include "utility/Singleton.h"

#include <set>

namespace ziz {

class Lessons : public Extensions::Singleton<Lessons>
{
private:
    /// Where a newcomer stands.
    struct Moment
    {
        int step = 0;
        std::string place;       ///< the window in front, or the screen; empty while it changes

        bool operator==(Moment const&) const = default;
    };

    /// What he is to do there.
    struct Aim
    {
        Lesson const* lesson = nullptr;
        Ref<RectTransform> control;
        Rect area;

        bool operator==(Aim const&) const = default;
    };

    void OnCreate() override;
    Task<> Lead();

    static Moment Now();
    std::vector<Lesson const*> LessonsAt(Moment const& moment) const;
    Aim Choose(Moment const& moment) const;
    /// Once it stands still. Nothing can be touched until then, unless it takes too long; none if he has gone on.
    Task<Aim> Find(Moment moment);
    /// Until he has touched it, or it has gone.
    Task<> Light(Moment moment, Aim aim);
    Task<> End(Lesson const& lesson);

    Ref<Spotlight> spotlight;
    std::set<std::string> told;                        ///< stories
    std::set<std::pair<int, Lesson const*>> done;      ///< those that come once, with the step
};

}
