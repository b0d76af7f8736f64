#include "api/ApiManager.h"

#include "utility/Singleton.h"

namespace ziz {

ApiManager& ApiManager::CreateInstance(std::unique_ptr<ApiWindows> windows)
{
    DeleteInstance();
    auto made = Make<ApiManager>(std::move(windows));
    instance = made;
    current = made.Get();
    OwnSingleton(made);
    return *instance;
}

void ApiManager::DeleteInstance()
{
    if (instance)
        DropSingleton(instance.Get());
}

}
