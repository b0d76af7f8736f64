#include "app/scene/SceneBase.h"

#include "utility/Scenes.h"

namespace ziz {

void LogWrongArgument(Modules::Scene::ISceneArgument const& given, std::string_view wanted)
{
    LogError("Argument type miss match.\n{} : {}", ToString(given.Identifier().value_or(Scenes())), wanted);
}

}
