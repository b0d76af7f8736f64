// How likely a draw gives whom, as the server tells it.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/GachaData.h"
#include "data/runtime/ItemContainer.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "scenes/gacha/UnitPages.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Of the tenth of ten, a draw may promise a high rarity: then its chances stand beside the usual ones.
class RarityRateRow : public Component
{
public:
    void Show(Rarity rarity, float usual, std::optional<float> ofTenth);

private:
    Ref<Image> letters;
    Ref<Text> usualRate, sureRate;

    FIELDS(RarityRateRow, letters, usualRate, sureRate)
};

class UnitRateRow : public Component
{
public:
    void Show(data::user::GachaProbability const& chance, bool isPickup);

    Event<data::rt::ItemContainer const&> onChosen;

private:
    void OnWake() override;

    data::rt::ItemContainer unit;
    Ref<Button> button;
    Ref<Image> icon, line, letters;
    Ref<Text> unitName, rate;
    Ref<SceneObject> pickup;

    FIELDS(UnitRateRow, button, icon, line, letters, unitName, rate, pickup)
};

class RatesWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "gacha/Rates";

    UnitPageWish result;             ///< with Transition

    void Prepare(std::shared_ptr<data::rt::Gacha> gacha);

private:
    void OpenPage(data::rt::ItemContainer const& unit);

    std::vector<int> pilots, zurs;   ///< who can be drawn
    Ref<RowList<RarityRateRow>> rarities;
    Ref<RowList<UnitRateRow>> units;
    Ref<SceneObject> sureCaption;
    Ref<Image> picture;
    Ref<Text> gachaName;

    FIELDS(RatesWindow, rarities, units, sureCaption, picture, gachaName)
};

}
