// While any BlockInput lives, the player's touches are ignored.
#pragma once

#include "platform/Event.h"
#include "utility/Singleton.h"

#include <set>

namespace Modules {

class BlockInputManager : public Singleton<BlockInputManager>
{
public:
    Event<bool> onUpdateStatus;

    bool IsBlocking() const { return !open.empty(); }

    uint64_t Lock();
    void Unlock(uint64_t id);
    /// Frees the player after an error, whoever still waits.
    void ForceUnlock();

private:
    void OnCreate() override;
    template <class Change>
    void Announce(Change change);

    uint64_t lastId = 0;
    std::set<uint64_t> open;
};

class BlockInput
{
public:
    BlockInput() : id(BlockInputManager::Instance().Lock()) {}
    BlockInput(BlockInput&& other) noexcept : id(std::exchange(other.id, 0)) {}
    BlockInput& operator=(BlockInput&& other) noexcept
    {
        std::swap(id, other.id);
        return *this;
    }
    ~BlockInput() { Dispose(); }

    void Dispose()
    {
        if (id && BlockInputManager::Exists())
            BlockInputManager::Instance().Unlock(id);
        id = 0;
    }

private:
    uint64_t id;
};

}
