#pragma once

#include "data/runtime/GachaData.h"
#include "platform/ui/Button.h"
#include "ui/kit/Label.h"
#include "ui/kit/PriceTag.h"

namespace ziz {

/// Draws one or ten, and says for what.
class DrawButton : public Component
{
public:
    /// Hidden if so many can't be drawn here.
    void Show(data::rt::Gacha const& gacha, int count, std::string label);

private:
    void OnWake() override;
    Task<> DrawNow();

    int gachaId = 0, count = 1;
    Ref<Button> button;
    Ref<PriceTag> price;
    Ref<Label> note;

    FIELDS(DrawButton, button, price, note)
};

}
