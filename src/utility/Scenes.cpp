#include "utility/Scenes.h"

namespace Extensions::Constants {

std::string_view ToString(Scenes scene)
{
#define SCENE_NAME(name) #name,
    static constexpr std::string_view names[] = {SCENES(SCENE_NAME)};
#undef SCENE_NAME
    auto index = size_t(scene);
    return index < std::size(names) ? names[index] : "";
}

std::string ScenePath(Scenes scene)
{
    std::string name(ToString(scene));
    if (auto underscore = name.find('_'); underscore != name.npos)
        name[underscore] = '/';
    return "Assets/Scenes/" + name + ".scene";
}

}
