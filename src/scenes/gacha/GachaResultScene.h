// What a draw has brought.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/GachaResultSceneArgument.h"
#include "scenes/gacha/DrawButton.h"
#include "scenes/gacha/Drawn.h"
#include "scenes/gacha/GachaPoints.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

class DrawnCard : public Component
{
public:
    void Show(Drawn const& shown);

private:
    void OnWake() override;

    Drawn drawn;
    Ref<Button> button;
    Ref<UnitCard> card;
    Ref<Label> material;
    Ref<SceneObject> isNew, glow;

    FIELDS(DrawnCard, button, card, material, isNew, glow)
};

class GachaResultView : public Component
{
public:
    void Open(GachaDraw const& shown);

private:
    void ShowOne(Drawn const& drawn);
    Task<> Close();

    GachaDraw draw;
    Ref<RowList<DrawnCard>> ten;
    Ref<DrawnCard> single;
    Ref<SceneObject> one, materialPlate, late;
    Ref<ItemIcon> materialIcon;
    Ref<Text> news, materialName, materialAmount;
    Ref<PointsBar> pointsBar;
    Ref<Button> closeButton;
    Ref<DrawButton> againButton;

    FIELDS(GachaResultView, ten, single, one, materialPlate, late, materialIcon, news, materialName, materialAmount, pointsBar, closeButton, againButton)
};

class GachaResultScene : public SceneBase<GachaResultSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    bool isNew = false;              ///< the player hasn't seen it yet
    Ref<GachaResultView> view;
};

}
