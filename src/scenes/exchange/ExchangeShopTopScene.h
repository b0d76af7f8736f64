// The exchange shops that are open now.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ExchangeShopTopSceneArgument.h"
#include "master/shop/Shop.h"
#include "platform/ui/Button.h"
#include "ui/kit/PriceTag.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class ExchangeShopTitle : public Component
{
public:
    void Show(Master::ExchangeShopBannerRecord const& banner);

private:
    void OnWake() override;
    void Open() const;

    Master::ExchangeShopBannerRecord const* shown = nullptr;
    Ref<Button> button;
    Ref<Image> backGroundImage;
    Ref<SceneObject> period;
    Ref<Text> remainDayText, dateOfEventText, dateAlwaysText;
    Ref<PriceTag> cost;

    FIELDS(ExchangeShopTitle, button, backGroundImage, period, remainDayText, dateOfEventText, dateAlwaysText, cost)
};

class ExchangeShopTopView : public Component
{
public:
    void Show();

    Ref<ScreenHeader> header;

private:
    Ref<RowList<ExchangeShopTitle>> shops;

    FIELDS(ExchangeShopTopView, header, shops)
};

class ExchangeShopTopScene : public SceneBase<ExchangeShopTopSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    Ref<ExchangeShopTopView> view;
};

}
