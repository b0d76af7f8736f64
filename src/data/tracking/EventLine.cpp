#include "data/tracking/EventLine.h"

#include "platform/Log.h"

namespace ziz::Tracking {

bool HasKey(std::string KeyInfo::*key)
{
    try
    {
        return !KeyInfo::Instance().Read(key).empty();
    }
    catch (std::exception const& error)
    {
        LogWarning("A service hears nothing of the game: {}", error.what());
        return false;
    }
}

}
