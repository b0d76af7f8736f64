#include "scenes/collection/CollectionScenes.h"

#include "api/Api.h"
#include "api/ModeApi.h"
#include "api/SyncApi.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/CharacterDetailSceneArgument.h"
#include "app/scene/argument/DictionaryStorySceneArgument.h"
#include "app/scene/argument/ZurDetailSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/PropertyPage.h"
#include "platform/content/Template.h"
#include "scenes/collection/CollectedWeaponWindow.h"
#include "scenes/collection/CollectionList.h"
#include "ui/details/PropertyWindow.h"

namespace ziz {

CONTENT_COMPONENT(CollectionMenu)

using data::rt::Catalogue, data::rt::Dictionary;

namespace {

void OpenList(SceneObject& scene, CollectionList::Kind const& kind)
{
    LoadTemplate<CollectionList>("collection/List", scene).Prepare(kind);
}

void OpenPilot(CollectedThing const& pilot, Catalogue)
{
    if (!pilot.IsMet())
    {
        SoundUtility::PlaySE(SEType::Warning);
        WindowUtility::Show(Notice::OmitItem).Forget();
        return;
    }
    CharacterDetailSceneArgument argument;
    argument.masterCharacterId = pilot.id;
    argument.fromScene = Scenes::Dictionary_DictionaryCharacter;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenZur(CollectedThing const& zur, Catalogue)
{
    ZurDetailSceneArgument argument;
    argument.masterZurId = zur.id;
    argument.fromScene = Scenes::Dictionary_DictionaryZur;
    argument.fromDictionary = true;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenWeapon(CollectedThing const& weapon, Catalogue catalogue)
{
    if (catalogue == Catalogue::Weapons)
        DialogManager::Open<CollectedWeaponWindow>(weapon.id).Forget();
    else if (auto const* extended = Master::ExtendedWeaponMaster::GetById(weapon.id))
        DialogManager::Open<PropertyWindow>(data::rt::PageOf(*extended)).Forget();
}

}

void CollectionMenu::OnWake()
{
    pilots->onClick.Subscribe(*this, [] { Ways::To<DictionaryCharacterSceneArgument>(); });
    zurs->onClick.Subscribe(*this, [] { Ways::To<DictionaryZurSceneArgument>(); });
    weapons->onClick.Subscribe(*this, [] { Ways::To<DictionaryWeaponSceneArgument>(); });
    stories->onClick.Subscribe(*this, [] { Ways::To<DictionaryStorySceneArgument>(); });
}

/// What can't be fetched stays as it was.
Task<> CollectionMenuScene::Prepare(bool)
{
    co_await Api<SyncApi>().DictionaryInfo();
    co_await Api<ModeApi>().DictionaryStoryEvent();
    LoadTemplate<CollectionMenu>("collection/Menu", Object());
    for (auto const catalogue : {Catalogue::Characters, Catalogue::Zurs, Catalogue::Weapons, Catalogue::ExtendedWeapons})
        Dictionary(catalogue).ClearUpdate();
}

Task<> PilotCollectionScene::Prepare(bool)
{
    OpenList(Object(), {.catalogue = Catalogue::Characters, .things = "操縦士", .title = "操縦士図鑑", .setting = "DictionaryCharacter",
                        .cell = "collection/PilotCell", .smallCell = "collection/SmallPilotCell", .helpId = 141, .open = &OpenPilot});
    co_return;
}

Task<> ZurCollectionScene::Prepare(bool)
{
    OpenList(Object(), {.catalogue = Catalogue::Zurs, .things = "ZUR", .title = "ZUR図鑑", .setting = "DictionaryZur",
                        .cell = "collection/ZurCell", .smallCell = "collection/SmallZurCell", .helpId = 142, .open = &OpenZur});
    co_return;
}

Task<> WeaponCollectionScene::Prepare(bool)
{
    OpenList(Object(), {.catalogue = Catalogue::Weapons, .things = "兵装", .title = "兵装図鑑", .setting = "DictionaryWeapon",
                        .cell = "collection/WeaponCell", .helpId = 143, .axis = ListAxis::Vertical, .spacing{16, 16}, .open = &OpenWeapon});
    co_return;
}

}
