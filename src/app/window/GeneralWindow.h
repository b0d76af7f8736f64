// The base of every window that stands over a screen and ends with an answer.
#pragma once

#include "app/sound/SoundUtility.h"
#include "platform/ui/Button.h"

namespace ziz {

ENUM(WindowResult,
     Closed = -1,   // it ended without an answer
     Ok = 0, Cancel, Ignore, Retry, Fatal, Transition, ReturnTitle, Exchange, Gacha, Pilot)

/// On a button: a press gives its window a result.
class ResultButton : public Component
{
public:
    WindowResult code = WindowResult::Ok;

private:
    void OnWake() override;

    FIELDS(ResultButton, code)
};

/// A window lists its widgets as FIELDS and is opened by `DialogManager`, which calls its `Prepare` with what is known at once.
/// What the server has to tell comes with `Load`. What it has to say beside its result it puts into a member `ResultData result`.
class GeneralWindow : public Component
{
public:
    using ResultCode = WindowResult;

    /// Whoever opened the window goes on with the first.
    Event<WindowResult> onResult;

    void Prepare() {}
    void Close();
    bool IsClosed() const { return isClosed; }

    /// What a button with this result does, with its sound.
    void Press(WindowResult code);
    /// True if the key was of use.
    virtual bool PushTargetButtonByBackKey();

    /// False while it works on something: then it ignores touches and the back key.
    bool OperationPermit() const { return works == 0; }

protected:
    /// Runs while the window is open already and can be closed. The loading icon turns meanwhile.
    virtual Task<> Load() { return {}; }
    virtual void OnPressed(WindowResult code);
    virtual SEType ButtonSE(WindowResult code) const;
    void Report(WindowResult code);

    SEType showSeType = SEType::Open;

private:
    friend class DialogManager;
    friend class WindowWork;

    void OnWake() override;
    void OnRelease() override { answer.Set(WindowResult::Closed); }

    Task<WindowResult> Run(std::function<Task<>()> prepare);
    static Task<> Leave(Ref<SceneObject> window);
    Task<bool> ShowPrepared(std::function<Task<>()> prepare);
    Task<> LoadInside();
    void ChangeWorks(int by);

    Completion<WindowResult> answer;
    int works = 0;
    bool isClosed = false;
};

/// While it lives, its window works on something.
class WindowWork
{
public:
    explicit WindowWork(GeneralWindow& window) : window(window) { window.ChangeWorks(1); }
    WindowWork(WindowWork const&) = delete;
    ~WindowWork()
    {
        if (window)
            window->ChangeWorks(-1);
    }

private:
    Ref<GeneralWindow> window;
};

}
