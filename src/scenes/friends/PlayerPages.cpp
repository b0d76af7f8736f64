#include "scenes/friends/PlayerPages.h"

#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/MyPageMainSceneArgument.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "app/window/DialogManager.h"
#include "ui/details/WeaponWindow.h"

namespace ziz {

namespace {

void OpenPlayer(OtherPlayer const& player, Scenes below, bool mayFollow)
{
    MyPageMainSceneArgument argument;
    argument.fromScene = below;
    argument.followUserData = player;
    argument.search = mayFollow;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenPilot(OtherPlayer const& player, Scenes below, CharacterType type)
{
    auto const& pilot = type == CharacterType::Support ? player->unit.supportCharacter : player->unit.character;
    if (!pilot)
        return;
    CharacterParameterSceneArgument argument;
    argument.fromScene = below;
    argument.characterType = type;
    argument.dataType = UnitDataType::Friend;
    argument.readOnly = true;
    argument.characterId = pilot->Id();
    argument.followUserData = player;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenZur(OtherPlayer const& player, Scenes below)
{
    ZurParameterSceneArgument argument;
    argument.prevScene = below;
    argument.dataType = UnitDataType::Friend;
    argument.zurId = player->unit.zur->Id();
    argument.followUserData = player;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenWeapon(data::rt::ZUR const& zur)
{
    if (auto const weapon = zur.GetWeapon())
        DialogManager::Open<WeaponWindow>(std::vector{weapon}, weapon->Id()).Forget();
}

}

void OpenPageOf(OtherPlayer const& player, PlayerTouch part, Scenes below, bool mayFollow)
{
    if (!part)
        return OpenPlayer(player, below, mayFollow);
    switch (*part)
    {
    case OrganizeItem::Character: return OpenPilot(player, below, CharacterType::Normal);
    case OrganizeItem::Support: return OpenPilot(player, below, CharacterType::Support);
    case OrganizeItem::ZUR: return OpenZur(player, below);
    case OrganizeItem::Weapon: return OpenWeapon(*player->unit.zur);
    default: return;
    }
}

}
