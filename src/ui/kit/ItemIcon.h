// A good in the slot of its rarity, with how many there are.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

/// `kit/Item` is its look.
class ItemIcon : public Component
{
public:
    void Show(data::rt::ItemContainer const& item);
    /// The player has it already.
    void SetGot(bool isGot);

    /// N for what has none.
    static Rarity RarityOf(data::rt::ItemContainer const& item);

private:
    Ref<Image> icon;
    Ref<Text> amount, name;
    Ref<SceneObject> got;

    FIELDS(ItemIcon, icon, amount, name, got)
};

}
