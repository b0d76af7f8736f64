// While any BlockInput lives, the player's touches are ignored.
#pragma once

#include "platform/Enum.h"
#include "platform/Event.h"
#include "platform/StackTrace.h"
#include "utility/Singleton.h"

namespace Modules {

/// What a block keeps from the player: every touch, or only the buttons that have a ButtonInputBlockListener.
ENUM(InputBlockType, EventSystem, Button)

class BlockInputManager : public Singleton<BlockInputManager>
{
public:
    Event<bool> onUpdateStatus;
    InputBlockType blockType{};

    bool IsBlocking() const { return !open.empty(); }
    /// Who opened the blocks, for developers whose screen answers no touch.
    std::map<uint64_t, StackTrace> const& GetTrackContents() const { return open; }

    uint64_t Lock();
    void Unlock(uint64_t id);
    /// Frees the player after an error, whoever still waits.
    void ForceUnlock();

private:
    void OnCreate() override;
    template <class Change>
    void Announce(Change change);

    uint64_t lastId = 0;
    std::map<uint64_t, StackTrace> open;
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
