// Who can be recruited, until when, and for what.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/gacha/DrawButton.h"
#include "scenes/gacha/GachaPoints.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class GachaRow : public Component
{
public:
    void Show(data::rt::Gacha const& gacha, bool isChosen);

    int gachaId = 0;
    Ref<Button> button;

private:
    Ref<Image> icon, line;
    Ref<Text> gachaTitle, left;

    FIELDS(GachaRow, button, icon, line, gachaTitle, left)
};

class GachaView : public Component
{
public:
    void Open();
    /// The first one if this isn't open.
    void Choose(int gachaId);
    /// Prices and points as they are now.
    void Refresh();
    void ScrollToChosen();

    Event<int> onChosen;

private:
    void OnUpdate() override;
    Task<> DropEnded();
    void ShowChosen();
    void ShowPickup();
    Task<> OpenRates();
    Task<> OpenPoints();
    Task<> OpenPage();

    std::shared_ptr<data::rt::Gacha> chosen;
    DateTime seen;                 ///< whatever ended before has left
    Ref<ScreenHeader> header;
    Ref<ScrollRect> gachas;
    Ref<RowList<GachaRow>> gachaList;
    Ref<Image> picture;
    Ref<Button> pickupButton, ratesButton, informationButton, exchangeButton;
    Ref<PointsBar> pointsBar;
    Ref<DrawButton> singleButton, tenButton;
    Ref<Label> hint;
    Ref<SceneObject> nothing;

    FIELDS(GachaView, header, gachas, gachaList, picture, pickupButton, ratesButton, informationButton, exchangeButton, pointsBar, singleButton, tenButton, hint, nothing)
};

class GachaScene : public SceneBase<GachaSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    /// Also when the player comes back from the shop.
    void Enter(bool) override;

private:
    Ref<GachaView> view;
};

}
