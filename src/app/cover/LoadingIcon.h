// Turns in the lower right corner for as long as anyone holds a LoadingIconScope.
#pragma once

#include "platform/SceneObject.h"
#include "platform/Task.h"
#include "utility/Singleton.h"

namespace ziz {

class LoadingIconManager : public Extensions::Singleton<LoadingIconManager>
{
public:
    /// For those whose work is given up. The scopes that are still open count no more.
    void ForceHide();

private:
    friend class LoadingIconScope;

    void OnCreate() override;
    void Change(int by);

    Ref<SceneObject> icon;
    int holders = 0;
    int generation = 0;
};

class LoadingIconScope
{
public:
    LoadingIconScope();
    LoadingIconScope(LoadingIconScope const&) = delete;
    ~LoadingIconScope();

private:
    int generation;
};

/// It turns until this is done.
template <class T>
Task<T> WithLoadingIcon(Task<T> work)
{
    LoadingIconScope icon;
    co_return co_await work;
}

}
