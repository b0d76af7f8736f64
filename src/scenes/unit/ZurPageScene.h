// The status page of a ZUR: what it can do, its traits and skills, and the weapon it carries. The player's own grow from here.
#pragma once

#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "scenes/unit/SkillRow.h"
#include "scenes/unit/UnitPageScene.h"
#include "ui/Gestures.h"
#include "ui/details/WeaponWindow.h"
#include "ui/hangar/HangerSlideControl.h"
#include "ui/kit/RowList.h"
#include "ui/kit/Stars.h"

namespace ziz {

class ZurPageView : public UnitPageView
{
public:
    /// Of one that only the tables know, no weapon and no levels are shown.
    void Show(data::rt::ZUR const& zur, data::rt::Weapon const* weapon, bool hasLevels);

    Ref<HangerSlideControl> hall;
    Ref<UISwipeHandler> swipe;
    Ref<Button> weaponButton, traitButton;
    Ref<SceneObject> tuning;         ///< its traits, and the button for new ones
    Ref<SceneObject> change;         ///< says that the weapon can be changed

private:
    void ShowValues(data::rt::ZUR const& zur);
    /// Without one, an empty place for one of this kind.
    void ShowWeapon(data::rt::Weapon const* weapon, int kind);

    std::array<int, 3> counted{};    ///< the values that stand there
    std::array<Tween, 3> counting;
    Ref<Image> rarity, weaponRarity, weaponPicture;
    Ref<Text> modelNumber, zurName, note, weaponName;
    Ref<Text> durable, mobility, reload;
    Ref<SceneObject> noReload;
    Ref<Stars> stars;
    Ref<RowList<SkillRow>> skills;
    Ref<RowList<PropertyCell>> traits;

    FIELDS_AFTER(UnitPageView, ZurPageView, hall, swipe, weaponButton, traitButton, tuning, change, rarity, weaponRarity, weaponPicture, modelNumber, zurName,
                 note, weaponName, durable, mobility, reload, noReload, stars, skills, traits)
};

class ZurPageScene : public UnitPageScene<ZurParameterSceneArgument, ZurPageView>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> OnTransition() override;
    void Enter(bool isSceneBack) override;

private:
    void FindZurs();
    std::shared_ptr<data::rt::ZUR> Shown() const;
    /// Null if none is shown.
    std::shared_ptr<data::rt::Weapon> CarriedWeapon() const;
    int HelpTopic() const override;

    void Show() override;
    void Step(int by) override;
    void OpenLimitBreak() override;
    void OpenSkills() override;
    void OpenProfile() override;
    void ChooseWeapon();
    void ShowWeapon();
    Task<> DrawTraits();

    std::vector<int64_t> all;        ///< ids of the player's ZURs; of those that only the tables know, their numbers
    size_t place = 0;
};

}
