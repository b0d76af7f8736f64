// Holds a running transition before its new scene is shown, for as long as the handle lives.
#pragma once

#include "Common.h"

namespace Modules::Scene {

class TransitionWaits;

class WaitHandler
{
public:
    WaitHandler() = default;

    void Dispose() { held.reset(); }

private:
    friend TransitionWaits;
    explicit WaitHandler(std::shared_ptr<int> held) : held(std::move(held)) {}
    std::shared_ptr<int> held;
};

class TransitionWaits
{
public:
    WaitHandler Begin()
    {
        WaitHandler handler(std::make_shared<int>());
        std::erase_if(open, [](auto const& wait) { return wait.expired(); });
        open.push_back(handler.held);
        return handler;
    }

    void CancelAll() { open.clear(); }

    bool IsHeld() const
    {
        return std::ranges::any_of(open, [](auto const& wait) { return !wait.expired(); });
    }

private:
    std::vector<std::weak_ptr<int>> open;
};

}
