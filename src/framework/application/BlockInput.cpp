#include "framework/application/BlockInput.h"

#include "framework/application/ApplicationLogHandler.h"

namespace Modules {

void BlockInputManager::OnCreate()
{
    ApplicationLogHandler::Instance().onReceivedException.Subscribe(*this, [this](LogInfo const&) { ForceUnlock(); });
}

template <class Change>
void BlockInputManager::Announce(Change change)
{
    bool before = IsBlocking();
    change();
    if (IsBlocking() != before)
        onUpdateStatus.Send(!before);
}

uint64_t BlockInputManager::Lock()
{
    Announce([this] { open.try_emplace(++lastId); });
    return lastId;
}

void BlockInputManager::Unlock(uint64_t id)
{
    Announce([&] { open.erase(id); });
}

void BlockInputManager::ForceUnlock()
{
    Announce([this] { open.clear(); });
}

}
