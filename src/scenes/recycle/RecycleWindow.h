// Before things are turned into points: they don't come back.
#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/kit/ItemIcon.h"

namespace ziz {

class RecycleWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "recycle/Confirm";

    /// `gained` is what they become, and the item `sign` stands for all of them; 0 for none.
    void Prepare(std::string question, data::rt::ItemContainer gained, int sign);

private:
    Ref<Text> question, gain;
    Ref<Image> gainIcon;
    Ref<ItemIcon> given;

    FIELDS(RecycleWindow, question, gain, gainIcon, given)
};

}
