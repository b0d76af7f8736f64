#include "scenes/gacha/UnitPages.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"

namespace ziz {

void OpenUnitPage(data::rt::ItemContainer const& unit, std::vector<int> others, UnitDisplayType display)
{
    if (unit.itemType == ItemContainerType::Character)
    {
        CharacterParameterSceneArgument argument;
        argument.fromScene = Scenes::Gacha_Gacha;
        argument.dataType = UnitDataType::Master;
        argument.displayType = display;
        argument.characterMasterId = unit.itemId;
        argument.characterMasterIdList = std::move(others);
        return SceneManager::OpenAbove(std::move(argument));
    }
    ZurParameterSceneArgument argument;
    argument.prevScene = Scenes::Gacha_Gacha;
    argument.dataType = UnitDataType::Master;
    argument.displayType = display;
    argument.zurMasterId = unit.itemId;
    argument.zurMasterIdList = std::move(others);
    SceneManager::OpenAbove(std::move(argument));
}

}
