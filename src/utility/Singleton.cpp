#include "utility/Singleton.h"

namespace Extensions {

namespace {

std::vector<Own<Managed>>& Singletons()
{
    static auto* singletons = new std::vector<Own<Managed>>;
    return *singletons;
}

}

void LifetimeDisposable::OnRelease()
{
    try
    {
        if (!std::exchange(isDisposed, true))
            OnAbandoned();
    }
    catch (...)
    {
        LogException(std::current_exception(), "the end of an object");
    }
    OnDispose();
}

void OwnSingleton(Own<Managed> singleton)
{
    Singletons().push_back(std::move(singleton));
}

void DropSingleton(Managed* singleton)
{
    auto& all = Singletons();
    auto place = std::ranges::find(all, singleton, &Own<Managed>::Get);
    if (place == all.end())
        return;
    auto last = std::move(*place);
    all.erase(place);
}

void EndSingletons()
{
    for (auto& all = Singletons(); !all.empty();)
    {
        auto last = std::move(all.back());
        all.pop_back();
    }
}

}
