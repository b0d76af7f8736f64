// What the operator asks of everybody who wants to play: a program that is new enough, and a yes to the present terms.
#pragma once

#include <atomic>

namespace server {

class Demands
{
public:
    /// Without the file any program may play.
    explicit Demands(std::filesystem::path const& file);

    bool IsOutdated(std::string_view appVersion) const;
    void SetOldestApp(std::string_view version);

    std::atomic<int> termsOfServiceVersion = 1;

private:
    std::atomic<int> oldestApp = 0;
};

}
