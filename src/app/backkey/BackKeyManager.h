// The back key of phones, Escape on a keyboard. Whoever is asked first and doesn't refuse gets it.
#pragma once

#include "platform/SceneObject.h"
#include "utility/Singleton.h"

namespace ziz {

/// Who is asked before whom. Windows come after AboveWindows, and when all refuse, the player is asked whether to quit.
enum class BackKeyOrder
{
    AboveWindows,    ///< what covers even windows, such as a story, and screens that take the key for themselves
    Screen,          ///< something within a screen that can be closed
    BackButton,      ///< see BackKeyButton
    LastResort,
};

class BackKeyManager : public Extensions::Singleton<BackKeyManager>
{
public:
    /// False refuses the key.
    using Handler = std::function<bool()>;

    /// Asked while the owner is active, those that came last before the others. An owner has one handler for each order.
    void SetHandler(Component& owner, BackKeyOrder order, Handler handler);

    /// As if the key had been pressed.
    void Press();

private:
    friend class BackKeyBlock;

    struct Entry
    {
        Ref<Component> owner;
        BackKeyOrder order;
        Handler handler;
    };

    void OnCreate() override;
    bool IsBlocked() const;
    bool Ask(BackKeyOrder order);
    Task<> AskToQuit();

    std::vector<Entry> entries;
    int blocks = 0;
};

/// While it lives, the key does nothing.
class BackKeyBlock
{
public:
    BackKeyBlock() { ++BackKeyManager::Instance().blocks; }
    BackKeyBlock(BackKeyBlock const&) = delete;
    ~BackKeyBlock()
    {
        if (BackKeyManager::Exists())
            --BackKeyManager::Instance().blocks;
    }
};

/// On a screen's back button: the key presses the one that was shown last.
class BackKeyButton : public Component
{
private:
    void OnEnable() override;
};

}
