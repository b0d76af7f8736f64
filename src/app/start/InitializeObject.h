// Makes ready what lives as long as the program: one step after the other, in a fixed order.
#pragma once

#include "platform/Task.h"
#include "utility/Singleton.h"

namespace ziz {

struct StartStep
{
    std::string_view name;
    Task<> (*run)();
};

class InitializeObject : public Extensions::Singleton<InitializeObject>
{
public:
    /// Throws what a step throws. The next call goes on with that step.
    Task<> Initialize();
    bool Initialized() const;

private:
    size_t done = 0;
};

}
