#pragma once

#include "platform/ui/Button.h"
#include "scenes/warehouse/Shelf.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/list/ListCell.h"

namespace ziz {

class ItemCell : public ListCell<OwnedItem>
{
public:
    Task<> Show(OwnedItem const& item) override;

    Event<OwnedItem> onChosen;

private:
    void OnWake() override;
    /// Tells how long it still lasts.
    void OnUpdate() override;

    OwnedItem shown;
    Ref<Button> button;
    Ref<ItemIcon> item;
    Ref<Label> urgent, limit, news, built;

    FIELDS(ItemCell, button, item, urgent, limit, news, built)
};

}
