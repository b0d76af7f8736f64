#include "utility/Scenes.h"

namespace Extensions {

std::string ScenePath(Scenes scene)
{
    std::string path(ToString(scene));
    if (auto folderEnd = path.find('_'); folderEnd != path.npos)
        path[folderEnd] = '/';
    return fmt::format("Assets/Scenes/{}.scene", path);
}

}
