// Where a touch on a squad's places leads: to the lists to choose from, and to the pages that tell more.
#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/FollowFollowerSortieSceneArgument.h"
#include "app/scene/argument/SupportCharacterListSceneArgument.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "app/window/DialogManager.h"
#include "data/system/TutorialManager.h"
#include "scenes/organize/OrganizeView.h"
#include "scenes/organize/OrganizeWindows.h"
#include "ui/details/WeaponWindow.h"

namespace ziz {

namespace {

/// The attribute that a tower asks of every pilot; none if it takes them all.
std::optional<AttributeType> AttributeOfTower(data::rt::StageDemands const& stage)
{
    for (auto const* condition : stage.conditions)
        if (stage.isTower && condition->condition == OrganizeConditionType::CharacterCategory && condition->conditionValue2 == 0)
            return AttributeType(condition->ConditionValue1());
    return std::nullopt;
}

void OpenPilots(OrganizeViewModel const& squad)
{
    CharacterListSceneArgument argument;
    argument.fromScene = Scenes::Organize;
    bool const isOnlyForOwn = squad.Quest() == QuestType::Hive || squad.Quest() == QuestType::Bossrush || squad.Stage().gate;
    argument.useMercenary = squad.Mode() != SortieMode::Off && !isOnlyForOwn;
    argument.isEvent = squad.Quest() == QuestType::Event;
    if (auto const attribute = AttributeOfTower(squad.Stage()))
    {
        argument.isHive = true;
        argument.hiveCharacterCategory = int(*attribute);
    }
    argument.groupNum = squad.GetEditingGroupNumber() - 1;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenSupporters(OrganizeViewModel const& squad, data::rt::Unit const& unit)
{
    SupportCharacterListSceneArgument argument;
    argument.fromScene = Scenes::Organize;
    argument.characterId = unit.character->Id();
    argument.supportId = unit.supportCharacter ? unit.supportCharacter->Id() : 0;
    argument.supportCharacterCategory = int(unit.character->MasterRow().attribute);
    argument.groupNum = squad.GetEditingGroupNumber() - 1;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenZurs()
{
    ZurListSceneArgument argument;
    argument.transitionType = ZurListTransitionType::FromOrganize;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenWeapons(data::rt::ZUR const& zur)
{
    WeaponListSceneArgument argument;
    argument.prevScene = Scenes::Organize;
    argument.zurId = zur.Id();
    argument.zurWeaponKind = zur.MasterRow().weaponKind;
    argument.weaponId = zur.UserWeaponId();
    SceneManager::OpenAbove(std::move(argument));
}

void OpenLenders()
{
    FollowFollowerSortieSceneArgument argument;
    argument.fromScene = Scenes::Organize;
    SceneManager::OpenAbove(std::move(argument));
}

}

/// A borrowed unit is replaced as a whole, so all of it leads to the pilots. A place fills up from its pilot and its ZUR.
void OrganizeView::Choose(int place, OrganizeItem item)
{
    auto& squad = Model();
    if (squad.IsAway())
        return;
    squad.Select(place, item);
    auto const unit = squad.Units()[size_t(place)];
    if (squad.Trial() && squad.Trial()->group == 0)
        TryOutHere(place).EndWith(Token()).Forget();
    else if (squad.Trial() && unit.isLending)
        OpenLenders();
    else if (unit.isLending || item == OrganizeItem::Character || (item == OrganizeItem::Support && !unit.character))
        OpenPilots(squad);
    else if (item == OrganizeItem::Support)
        OpenSupporters(squad, unit);
    else if (item == OrganizeItem::Weapon && unit.zur)
        OpenWeapons(*unit.zur);
    else
        OpenZurs();
}

void OrganizeView::ShowDetail(int place, OrganizeItem item)
{
    auto const unit = Model().Units()[size_t(place)];
    auto const reload = [squad = Ref(&Model())](bool) {
        if (squad)
            squad->ReloadOrganize();
    };
    bool const isMachine = item == OrganizeItem::ZUR || item == OrganizeItem::Weapon;
    auto const& pilot = item == OrganizeItem::Support ? unit.supportCharacter : unit.character;
    if (!TutorialManager::Instance().IsEnd() || Model().IsAway() || (isMachine ? !unit.zur : !pilot))
        return;
    if (item == OrganizeItem::Weapon)
    {
        auto const weapon = unit.zur->GetWeapon();
        return DialogManager::Open<WeaponWindow>(std::vector{weapon}, weapon->Id()).Forget();
    }
    Model().Select(place, item);  // his page may choose another support
    auto const lender = unit.isLending ? Model().Lender() : nullptr;
    auto const owner = unit.isLending ? UnitDataType::Friend : UnitDataType::Normal;
    if (isMachine)
    {
        ZurParameterSceneArgument argument;
        argument.prevScene = Scenes::Organize;
        argument.dataType = owner;
        argument.zurId = unit.zur->Id();
        argument.followUserData = lender;
        argument.unloadSceneCallback = reload;
        return SceneManager::OpenAbove(std::move(argument));
    }
    CharacterParameterSceneArgument argument;
    argument.fromScene = Scenes::Organize;
    argument.characterType = item == OrganizeItem::Support ? CharacterType::Support : CharacterType::Normal;
    argument.dataType = owner;
    argument.readOnly = unit.isLending;
    argument.characterId = pilot->Id();
    argument.supportId = item == OrganizeItem::Character && unit.supportCharacter ? unit.supportCharacter->Id() : 0;
    argument.groupNum = Model().GetEditingGroupNumber() - 1;
    argument.followUserData = lender;
    argument.unloadSceneCallback = reload;
    SceneManager::OpenAbove(std::move(argument));
}

Task<> OrganizeView::TryOutHere(int place)
{
    auto const own = Model().Units()[size_t(place)], lent = Model().Trial()->user->unit;
    auto const answer = co_await DialogManager::Open<TestFriendUnitSlotCheckWindow>(own, lent);
    if (answer == WindowResult::Ok)
        Model().PlaceTrialUnit();
}

}
