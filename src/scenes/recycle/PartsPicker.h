// Items of which the player gives some away for something else.
#pragma once

#include "data/runtime/ItemData.h"
#include "scenes/growth/GrowthRows.h"
#include "ui/kit/RowList.h"

namespace ziz {

class PartsPicker : public Component
{
public:
    using WorthOf = std::function<int(data::rt::Item const&)>;
    using Filter = std::function<bool(data::rt::Item const&)>;

    /// Lists what the player has and what is worth something, the rarest first and keys last. What he has chosen stays so, listed or not,
    /// but there are only so many kinds at once.
    void Offer(WorthOf worth, Filter listed);
    void Clear();

    int Worth() const;
    /// In the order in which he has chosen them.
    std::vector<data::rt::ItemContainer> Chosen() const;

    Event<> onChange;

private:
    void Show();
    /// A kind more than there may be stays out.
    void Choose(int itemId, int count);
    void MakeAsk(SpendRow& row);
    Task<> AskHowMany(int itemId);
    std::vector<std::shared_ptr<data::rt::Item>> Listed() const;

    WorthOf worthOf;
    Filter isListed;
    std::vector<data::rt::ItemContainer> chosen;
    bool asksHowMany = false;        ///< in a window, with a touch on the item
    Ref<RowList<SpendRow>> rows;
    Ref<SceneObject> nothing;

    FIELDS(PartsPicker, asksHowMany, rows, nothing)
};

}
