// Turns weapons and parts that the player doesn't need into points.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "scenes/hangar/UnitList.h"
#include "scenes/recycle/PartsPicker.h"
#include "scenes/recycle/RecycledWeapons.h"
#include "ui/Tabs.h"
#include "ui/ZizSlider.h"

namespace ziz {

class RecycleView : public LockingList
{
public:
    void Open(RecycleType first);
    bool HasRecycled() const { return hasRecycled; }

private:
    void ShowTab(RecycleType type);
    bool IsOnWeapons() const { return RecycleType(kinds->Current()) == RecycleType::Weapon; }

    bool IsShown(Rarity rarity) const { return rarities.at(size_t(rarity) - size_t(Rarity::N))->IsOn(); }
    bool IsShown(data::rt::Item const& part) const;
    std::vector<ListedUnit> Weapons(ListSetting const& setting) const;
    /// After a change of what is listed or chosen.
    void ShowAll();
    void ShowGain();

    Task<> MarkAll();
    void Clear();
    Task<> Turn(int64_t id);
    Task<> Recycle();

    RecycledWeapons marked;
    std::array<bool, 4> otherRarities{true, true, true, true};  ///< that the tab behind shows
    bool hasRecycled = false;
    Ref<TabToggleController> kinds;
    Ref<SceneObject> weaponPage, levelFilter;
    Ref<PartsPicker> parts;
    std::vector<Ref<Toggle>> rarities, generations;
    Ref<Toggle> lockedToggle;
    Ref<ZizSlider> highestLevel;
    Ref<Text> levelText, gain;
    Ref<Button> allButton, clearButton, recycleButton;

    FIELDS_AFTER(LockingList, RecycleView, kinds, weaponPage, levelFilter, parts, rarities, generations, lockedToggle, highestLevel, levelText, gain,
                 allButton, clearButton, recycleButton)
};

class RecycleScene : public SceneBase<RecycleSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> Leave() override;

private:
    Ref<RecycleView> view;
};

}
