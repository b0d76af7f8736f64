#include "battle/BattleTimers.h"

#include "platform/Log.h"

namespace ziz::Battle {

void BattleTimers::Update(float seconds)
{
    for (size_t i = 0, count = waiting.size(); i < count; ++i)
    {
        if (!waiting[i].action || (waiting[i].remaining -= seconds) > 0)
            continue;
        try
        {
            std::exchange(waiting[i].action, nullptr)();
        }
        catch (...)
        {
            LogException(std::current_exception(), "a battle's timer");
        }
    }
    std::erase_if(waiting, [](Timer const& timer) { return !timer.action; });
}

}
