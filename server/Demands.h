// What the operator asks of everybody who wants to play: a program that is new enough, a yes to the present terms, and to stay out of
// what is under maintenance.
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
    /// "shop", "stories", both or none.
    void SetClosed(std::string_view parts);

    std::atomic<int> termsOfServiceVersion = 1;
    std::atomic<bool> isShopClosed = false, areStoriesClosed = false;

private:
    std::atomic<int> oldestApp = 0;
};

}
