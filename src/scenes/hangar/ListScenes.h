// The lists of the player's pilots, ZURs and weapons. Over the squads they are for choosing, else for looking.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/SupportCharacterListSceneArgument.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "scenes/hangar/UnitList.h"

namespace ziz {

class CharacterListScene : public SceneBase<CharacterListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    void Choose(int64_t id);
    void ShowStatus(int64_t id);

    bool isChanged = false;
    int64_t chosenId = 0;
    Ref<UnitList> view;
};

class SupportCharacterListScene : public SceneBase<SupportCharacterListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    bool isChanged = false;
    int64_t chosenId = 0;
};

class ZurListScene : public SceneBase<ZurListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    void Choose(int64_t id);
    void ShowStatus(int64_t id);
    Task<> TurnLock(int64_t id);

    Ref<UnitList> view;
};

class WeaponListScene : public SceneBase<WeaponListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    Task<> Choose(int64_t id);

    Ref<UnitList> view;
};

}
