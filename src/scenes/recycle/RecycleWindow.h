// Before things are turned into points: they don't come back.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/PriceTag.h"
#include "ui/kit/RowList.h"

namespace ziz {

class RecycleWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "recycle/Confirm";

    /// `gain` is what they become.
    void Prepare(std::string question, std::vector<data::rt::ItemContainer> things, data::rt::ItemContainer gain);

private:
    Ref<Text> question, after;
    Ref<RowList<ItemIcon>> items;
    Ref<PriceTag> before;

    FIELDS(RecycleWindow, question, after, items, before)
};

}
