// The unit that the player lends, as those see it who borrow it.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/MyPagePreviewSceneArgument.h"
#include "data/runtime/Unit.h"
#include "scenes/organize/UnitStatusData.h"

namespace ziz {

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
    Ref<UnitStatusData> unitData;

    FIELDS(PreviewView, header, closeButton, sheet, costPanel, abilityPanel, pilotPlate, zurPlate, support, supportEmpty, weaponPlate, costButton,
           abilityButton, pilotPicture, zurPicture, supportIcon, weaponIcon, weaponFrame, pilotName, pilotLevel, supportName, zurName, weaponName,
           playerName, playerLevel, comment, cost, stars, unitData)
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
