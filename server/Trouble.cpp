#include "server/Trouble.h"

namespace server {

void Troubles::Order(Trouble wanted, std::string where, int howOften)
{
    std::lock_guard lock(mutex);
    trouble = wanted;
    path = std::move(where);
    times = howOften;
}

Trouble Troubles::Take(std::string_view asked)
{
    std::lock_guard lock(mutex);
    if (times <= 0 || (!path.empty() && path != asked))
        return Trouble::None;
    --times;
    return trouble;
}

}
