// The encyclopedia's menu, and its lists of pilots, ZURs and weapons.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/DictionaryCharacterSceneArgument.h"
#include "app/scene/argument/DictionaryTopSceneArgument.h"
#include "app/scene/argument/DictionaryWeaponSceneArgument.h"
#include "app/scene/argument/DictionaryZurSceneArgument.h"
#include "platform/ui/Button.h"

namespace ziz {

class CollectionMenu : public Component
{
private:
    void OnWake() override;

    Ref<Button> pilots, zurs, weapons, stories;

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
