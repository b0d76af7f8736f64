// Turns items and ingots into fuel.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/guide/Fuel.h"
#include "platform/ui/Toggle.h"
#include "ui/ZizSlider.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"
#include "ui/kit/Stepper.h"

namespace ziz {

/// One kind of item, and how many of it are spent.
class FuelItem : public Component
{
public:
    void Show(data::rt::FuelChoice::Row& row);

    Event<> onChange;

private:
    void OnWake() override;
    void OnUpdate() override;
    void Spend(int count);
    void ShowSpent();

    data::rt::FuelChoice::Row* shown = nullptr;
    Ref<ItemIcon> item;
    Ref<Text> itemName, gain, textDayCount;
    Ref<SceneObject> chosen;
    Ref<Stepper> stepper;

    FIELDS(FuelItem, item, itemName, gain, textDayCount, chosen, stepper)
};

/// Ok once there is more fuel: `DialogManager::Open<FuelWindow>(missing)`
class FuelWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Fuel";

    struct ResultData
    {
        int gained = 0;
    };
    ResultData result;

    /// What a sortie lacks; 0 if the player only wants more. Who touches his fuel also hears when it grows by itself.
    void Prepare(int missing = 0, bool tellsTime = true);

protected:
    void OnPressed(WindowResult code) override;

private:
    void OnUpdate() override;
    void Show();
    Task<> Refill();

    std::optional<data::rt::FuelChoice> choice;
    int fuel = -1;  ///< as last shown

    Ref<Text> title, textStamina, textTotalStamina, most, textlTime, textConfirm, textDiaRate, textUseDiaCount, textDiaCount;
    Ref<Toggle> itemTab, diaTab;
    Ref<SceneObject> itemPage, diaPage, time;
    Ref<Label> price;
    Ref<RowList<FuelItem>> items;
    Ref<ZizSlider> sliderDiaCount;

    FIELDS(FuelWindow, title, textStamina, textTotalStamina, most, textlTime, textConfirm, textDiaRate, textUseDiaCount, textDiaCount,
           itemTab, diaTab, itemPage, diaPage, time, price, items, sliderDiaCount)
};

}
