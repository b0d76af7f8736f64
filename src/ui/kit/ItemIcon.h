// A good in the slot of its rarity, with how many there are.
#pragma once

#include "data/runtime/ItemContainer.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/TellsMore.h"

namespace ziz {

/// `kit/Item` is its look. A touch tells of the good.
class ItemIcon : public TellsMore
{
public:
    void Show(data::rt::ItemContainer const& item);
    /// The player has it already.
    void SetGot(bool isGot);

    /// N for what has none.
    static Rarity RarityOf(data::rt::ItemContainer const& item);

    bool hasRoutes = true;       ///< the player may leave for where the good is to be had
    bool alwaysCounts = false;   ///< tells "×0" and "×1", too
    std::string times = "×";

private:
    void TellMore() override;

    data::rt::ItemContainer shown;
    Ref<Image> icon;
    Ref<Text> amount, name;
    Ref<SceneObject> got;

    FIELDS(ItemIcon, hasRoutes, alwaysCounts, times, icon, amount, name, got)
};

}
