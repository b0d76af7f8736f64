#pragma once

#include "data/runtime/ItemData.h"
#include "platform/ui/Button.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/list/ListCell.h"

namespace ziz {

using OwnedItem = std::shared_ptr<data::rt::Item>;

/// How many of these fragments make a ZUR; 0 for everything else.
int NeededToBuild(data::rt::Item const& item);

class ItemCell : public ListCell<OwnedItem>
{
public:
    Task<> Show(OwnedItem const& item) override;

    Event<OwnedItem> onChosen;

private:
    void OnWake() override;

    OwnedItem shown;
    Ref<Button> button;
    Ref<ItemIcon> item;
    Ref<Label> urgent, built, limit;

    FIELDS(ItemCell, button, item, urgent, built, limit)
};

}
