// The status page of a ZUR: what it can do, its skills and the weapon it carries.
#pragma once

#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "scenes/unit/UnitPage.h"
#include "ui/details/WeaponWindow.h"
#include "ui/hangar/HangerSlideControl.h"
#include "ui/kit/Label.h"

namespace ziz {

class ZurPageView : public Component
{
public:
    void Show(data::rt::ZUR const& zur);

    Ref<ScreenHeader> header;
    Ref<Button> previousButton, nextButton, weaponButton;
    Ref<Button> traitButton, skillButton, limitButton;
    Ref<SceneObject> growth;         ///< the last two, for the player's own
    Ref<Label> limitBadge;
    Ref<HangerSlideControl> hall;

private:
    void ShowWeapon(data::rt::Weapon const& weapon);

    Ref<Image> rarity, weaponRarity, weaponPicture;
    Ref<Text> zurName, note, weaponName, weaponLevel;
    Ref<Stars> stars;
    Ref<RowList<UnitValue>> values;
    Ref<RowList<SkillRow>> skills;
    Ref<RowList<PropertyCell>> traits;

    FIELDS(ZurPageView, header, previousButton, nextButton, weaponButton, traitButton, skillButton, limitButton, growth, limitBadge, hall, rarity, weaponRarity,
           weaponPicture, zurName, note, weaponName, weaponLevel, stars, values, skills, traits)
};

class ZurPageScene : public UnitPageScene<ZurParameterSceneArgument, ZurPageView>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    Task<> OnTransition() override;
    void Enter(bool isSceneBack) override;

private:
    void Show() override;
    void Step(int by) override;
    void ChooseWeapon();
    Task<> DrawTraits();
};

}
