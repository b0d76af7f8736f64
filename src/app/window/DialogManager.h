// Opens windows over the shown screen: `auto answer = co_await DialogManager::Open<ConfirmWindow>("削除しますか？");`
#pragma once

#include "app/window/GeneralWindow.h"
#include "framework/application/BlockInput.h"
#include "platform/content/Template.h"
#include "utility/Singleton.h"

namespace ziz {

/// How a window ended, and what it said beside.
template <class Data>
struct WindowAnswer
{
    WindowResult code = WindowResult::Closed;
    Data data;
};

template <class W>
struct AnswerTo
{
    using Type = WindowResult;
};

template <class W> requires requires(W& window) { window.result; }
struct AnswerTo<W>
{
    using Type = WindowAnswer<decltype(W::result)>;
};

class DialogManager : public Extensions::Singleton<DialogManager>
{
public:
    /// Every button says Cancel, whatever it says otherwise.
    static inline bool ForceCansel = false;

    /// The window's `Prepare` gets the input. The answer is a WindowResult, or a WindowAnswer if the window has a `result`.
    template <std::derived_from<GeneralWindow> W, class... Input>
    static Task<typename AnswerTo<W>::Type> Open(Input... input)
    {
        return Ask(Instance().Add<W>(*Instance().defaultCanvas), std::move(input)...);
    }

    /// The same in front of all ordinary windows. It stays when these are closed by force.
    template <std::derived_from<GeneralWindow> W, class... Input>
    static Task<typename AnswerTo<W>::Type> OpenError(Input... input)
    {
        return Ask(Instance().Add<W>(*Instance().errorCanvas), std::move(input)...);
    }

    bool DialogExists() const { return screenLocks > 0 || GetFrontWindow(); }
    /// The last one opened, error windows first; null if there is none.
    GeneralWindow* GetFrontWindow() const;
    /// Their openers get Closed.
    void ForceCloseAllWindows();

private:
    friend class ScreenLock;

    void OnCreate() override;
    /// A window without one of its own has the usual frame, in which its title, text and buttons find their places.
    static std::string LayoutOf(std::string_view window);

    template <class W>
    W& Add(SceneObject& canvas)
    {
        if constexpr (requires { W::Layout; })
            return LoadTemplate<W>(W::Layout, canvas);
        else
            return LoadTemplate<W>(LayoutOf(ComponentTypeOf<W>().name), canvas);
    }

    /// Keeps the window's memory, and so its result.
    template <class W, class... Input>
    static Task<typename AnswerTo<W>::Type> Ask(W& window, Input... input)
    {
        std::function<Task<>()> prepare = [&]() -> Task<> {
            if constexpr (std::is_void_v<decltype(window.Prepare(std::move(input)...))>)
                return window.Prepare(std::move(input)...), Task<>();
            else
                return window.Prepare(std::move(input)...);
        };
        auto code = co_await window.Run(prepare);
        if constexpr (requires { window.result; })
            co_return typename AnswerTo<W>::Type{code, window.result};
        else
            co_return code;
    }

    Ref<SceneObject> defaultCanvas, errorCanvas;
    int screenLocks = 0;
};

/// Holds the player back before a window can be opened, as if it were there already.
class ScreenLock
{
public:
    ScreenLock() { ++DialogManager::Instance().screenLocks; }
    ScreenLock(ScreenLock const&) = delete;
    ~ScreenLock()
    {
        if (DialogManager::Exists())
            --DialogManager::Instance().screenLocks;
    }

private:
    Modules::BlockInput block;
};

}
