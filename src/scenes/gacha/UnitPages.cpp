#include "scenes/gacha/UnitPages.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"

namespace ziz {

Task<> VisitUnitPage(UnitPageWish wish)
{
    Completion<> left;
    auto const open = [&](auto page) {
        page.dataType = UnitDataType::Master;
        page.displayType = wish.display;
        page.unloadSceneCallback = [left](bool) { left.Set(); };
        SceneManager::OpenAbove(std::move(page));
    };
    if (wish.unit.itemType == ItemContainerType::Character)
    {
        CharacterParameterSceneArgument page;
        page.fromScene = Scenes::Gacha_Gacha;
        page.characterMasterId = wish.unit.itemId;
        page.characterMasterIdList = std::move(wish.others);
        open(std::move(page));
    }
    else
    {
        ZurParameterSceneArgument page;
        page.prevScene = Scenes::Gacha_Gacha;
        page.zurMasterId = wish.unit.itemId;
        page.zurMasterIdList = std::move(wish.others);
        open(std::move(page));
    }
    co_await left;
    co_await Until([] { return !SceneManager::Instance().IsTransition(); });
}

}
