// The shop: what there is for real money, for ingots and for the money of the game.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/ScreenContracts.h"
#include "scenes/shop/ShopView.h"

namespace ziz {

class ShopViewModel : public ViewModel, public ShopTabs
{
public:
    void OpenTab(ShopTabType tab, int productId) override { view->OpenTab(tab, productId); }

    Ref<ShopView> view;
};

class ShopScene : public SceneBase<ShopSceneArgument, ShopViewModel>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;
    Task<> Leave() override;
};

}
