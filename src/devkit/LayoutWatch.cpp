#include "devkit/LayoutWatch.h"

#include "app/scene/SceneManager.h"
#include "platform/content/ContentFile.h"
#include "platform/content/Template.h"

namespace ziz::devkit {

namespace {

std::filesystem::file_time_type LatestChange()
{
    auto latest = std::filesystem::file_time_type::min();
    std::error_code vanished;
    for (auto const& entry : std::filesystem::recursive_directory_iterator(ContentPath(""), vanished))
        if (entry.path().extension() == ".tree")
            latest = std::max(latest, entry.last_write_time(vanished));
    return latest;
}

}

Task<> ReloadChangedLayouts()
{
    constexpr double interval = 0.5;
    auto seen = LatestChange();
    while (true)
    {
        co_await RealSeconds(interval);
        auto& scenes = SceneManager::Instance();
        auto latest = LatestChange();
        if (latest == seen || scenes.IsTransition())
            continue;
        seen = latest;
        ForgetTemplates();
        scenes.Transition(scenes.GetArgumentHistory().back(), false, Modules::Scene::SceneLoadMode::Single);
    }
}

}
