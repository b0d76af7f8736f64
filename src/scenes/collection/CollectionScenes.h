// The encyclopedia's menu, and its lists of pilots, ZURs and weapons.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/DictionaryCharacterSceneArgument.h"
#include "app/scene/argument/DictionaryTopSceneArgument.h"
#include "app/scene/argument/DictionaryWeaponSceneArgument.h"
#include "app/scene/argument/DictionaryZurSceneArgument.h"
#include "platform/ui/Button.h"

namespace ziz {

/// Leads to one collection, and tells how much of it the player has met.
class CollectionDoor : public Component
{
public:
    void Show(int met, int all, bool isNew);

private:
    Ref<Text> count;
    Ref<SceneObject> news;

    FIELDS(CollectionDoor, count, news)
};

class CollectionMenu : public Component
{
public:
    void Show();

private:
    Ref<CollectionDoor> pilots, zurs, weapons, stories;

    FIELDS(CollectionMenu, pilots, zurs, weapons, stories)
};

class CollectionMenuScene : public SceneBase<DictionaryTopSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

class PilotCollectionScene : public SceneBase<DictionaryCharacterSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

class ZurCollectionScene : public SceneBase<DictionaryZurSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

class WeaponCollectionScene : public SceneBase<DictionaryWeaponSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
};

}
