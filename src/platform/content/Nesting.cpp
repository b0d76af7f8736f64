#include "platform/content/Nesting.h"

namespace platform {

static thread_local std::vector<std::string> open;  // innermost last

Nesting::Nesting(std::string file)
{
    if (std::ranges::count(open, file))
        throw std::runtime_error(fmt::format("{} contains itself", file));
    open.push_back(std::move(file));
}

Nesting::~Nesting()
{
    open.pop_back();
}

}
