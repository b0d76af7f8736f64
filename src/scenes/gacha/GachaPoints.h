// Draws of some kinds bring points, which buy what didn't come by chance.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/GachaData.h"
#include "scenes/gacha/UnitPages.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// How near the player is to what most want.
class PointsBar : public Component
{
public:
    /// Hidden where there are no points.
    void Show(int gachaId);

private:
    Ref<Image> icon, line, fill;
    Ref<Text> lack, points;

    FIELDS(PointsBar, icon, line, fill, lack, points)
};

class PointsOfferRow : public Component
{
public:
    void Show(Master::GachaExchangeItemsRecord const& shown);

    Master::GachaExchangeItemsRecord const* offer = nullptr;
    Ref<ItemIcon> item;
    Ref<Button> exchange;

private:
    Ref<Text> itemName, cost;
    Ref<Label> limit;

    FIELDS(PointsOfferRow, item, exchange, itemName, cost, limit)
};

class PointsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "gacha/Points";

    UnitPageWish result;             ///< with Transition

    void Prepare(std::shared_ptr<data::rt::Gacha> shown);

private:
    void Refresh();
    void TellOf(data::rt::ItemContainer const& goods);
    Task<> Exchange(Master::GachaExchangeItemsRecord const& offer);

    std::shared_ptr<data::rt::Gacha> gacha;
    Ref<RowList<PointsOfferRow>> offers;
    Ref<Text> owned;
    Ref<Label> end;

    FIELDS(PointsWindow, offers, owned, end)
};

}
