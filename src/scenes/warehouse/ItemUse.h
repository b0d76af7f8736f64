#pragma once

#include "app/window/GeneralWindow.h"
#include "data/runtime/ItemData.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Stepper.h"

namespace ziz {

/// How many are to be used.
class ItemsUseWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "warehouse/Use";

    struct ResultData
    {
        int count = 0;
    };
    ResultData result;

    void Prepare(std::shared_ptr<data::rt::Item> used);

protected:
    void OnPressed(WindowResult code) override;

private:
    Ref<ItemIcon> item;
    Ref<Text> name, description, left;
    Ref<Stepper> stepper;

    FIELDS(ItemsUseWindow, item, name, description, left, stepper)
};

/// Whatever a touch on an item leads to: it is drunk, opened, put together, or told about.
Task<> UseItem(std::shared_ptr<data::rt::Item> item);

}
