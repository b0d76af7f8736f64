// The program's log while a play script runs, and the errors in it.
#pragma once

#include "Common.h"

namespace ziz::devkit {

class LogWatch
{
public:
    LogWatch();

    /// From now on an error with this text is no surprise.
    void Expect(std::string text, bool mustCome) { expected.push_back({std::move(text), !mustCome}); }

    /// The next error that nobody expected; told once.
    std::optional<std::string> TakeSurprise();
    /// An expected error that hasn't come.
    std::optional<std::string> Missing();
    /// All lines until now.
    std::string Text() const;

private:
    struct Errors;
    struct Expected
    {
        std::string text;
        bool hasCome;
    };

    /// Listeners outlive whoever made them.
    std::shared_ptr<Errors> errors;
    std::vector<Expected> expected;
};

}
