#include "server/Trouble.h"

namespace server {

void Troubles::Order(Trouble wanted, std::string where, int howOften, int goodBefore)
{
    std::lock_guard lock(mutex);
    trouble = wanted;
    path = std::move(where);
    times = howOften;
    before = goodBefore;
}

Trouble Troubles::Take(std::string_view asked)
{
    std::lock_guard lock(mutex);
    bool const isSpared = trouble == Trouble::Crash && (asked.ends_with("info") || asked.ends_with("Info"));
    if (times <= 0 || isSpared || (!path.empty() && path != asked))
        return Trouble::None;
    if (before > 0)
    {
        --before;
        return Trouble::None;
    }
    --times;
    return trouble;
}

}
