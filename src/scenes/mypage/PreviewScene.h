// The unit that the player lends, as those see it who borrow it.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/MyPagePreviewSceneArgument.h"
#include "data/runtime/Unit.h"
#include "scenes/unit/UnitPage.h"

namespace ziz {

/// What somebody or something of the unit can do.
struct LentAbility
{
    std::string picture, name, text;
    Rarity rarity = Rarity::N;
};

class LentAbilityRow : public Component
{
public:
    void Show(LentAbility const& ability);

private:
    Ref<Image> icon, line;
    Ref<Text> abilityName, abilityText;

    FIELDS(LentAbilityRow, icon, line, abilityName, abilityText)
};

class PreviewView : public Component
{
public:
    void Show(data::rt::Unit const& unit);

    Ref<ScreenHeader> header;
    Ref<Button> closeButton;

private:
    void OnWake() override;
    /// They are never open together: what is open closes, and so does the other.
    void Toggle(Ref<SceneObject> const& panel);
    void ShowPanels();
    void ShowPilots(data::rt::Unit const& unit);
    void ShowMachine(data::rt::Unit const& unit);

    Ref<SceneObject> opened;
    Ref<SceneObject> sheet, costPanel, abilityPanel, pilotPlate, zurPlate, support, supportEmpty, weaponPlate;
    Ref<Button> costButton, abilityButton;
    Ref<Image> pilotPicture, zurPicture, supportIcon, weaponIcon, weaponFrame;
    Ref<Text> pilotName, pilotLevel, supportName, zurName, weaponName, playerName, playerLevel, comment, cost;
    Ref<Stars> stars;
    Ref<RowList<LentAbilityRow>> abilities;
    Ref<RowList<UnitValue>> values;

    FIELDS(PreviewView, header, closeButton, sheet, costPanel, abilityPanel, pilotPlate, zurPlate, support, supportEmpty, weaponPlate, costButton,
           abilityButton, pilotPicture, zurPicture, supportIcon, weaponIcon, weaponFrame, pilotName, pilotLevel, supportName, zurName, weaponName,
           playerName, playerLevel, comment, cost, stars, abilities, values)
};

class PreviewScene : public SceneBase<MyPagePreviewSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    void Close();

    Ref<PreviewView> view;
};

}
