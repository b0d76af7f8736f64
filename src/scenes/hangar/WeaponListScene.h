// The list of the player's weapons: to look at, to protect, to recycle, or to choose one for a ZUR.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "scenes/hangar/UnitList.h"

namespace ziz {

class WeaponListView : public LockingList
{
public:
    Ref<Button> recycleButton;
    Ref<Image> machine;                    ///< whose weapon is chosen

private:
    FIELDS_AFTER(LockingList, WeaponListView, recycleButton, machine)
};

class WeaponListScene : public SceneBase<WeaponListSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    void ShowMachine(data::rt::ZUR const& zur);
    std::vector<ListedUnit> Listed(ListSetting const& setting) const;

    void GoBack(bool isChanged);
    void Choose(int64_t id);
    void ShowParameters(int64_t id);
    void OpenRecycling();
    Task<> TurnLock(int64_t id);
    /// For the ZUR whose weapon is chosen. Its own weapon is taken off.
    Task<> Equip(int64_t id);

    Ref<WeaponListView> view;
    bool isRecycled = false;
};

}
