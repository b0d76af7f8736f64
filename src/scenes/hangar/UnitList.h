// A list of the player's pilots, ZURs or weapons as cards, which he sorts and filters. What differs is data.
#pragma once

#include "data/local/UserFilterData.h"
#include "data/local/UserSortData.h"
#include "master/Enums.h"
#include "platform/ui/Image.h"
#include "platform/ui/Toggle.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/kit/Stars.h"
#include "ui/list/RecyclingList.h"

namespace ziz {

/// What a card shows of a unit.
struct ListedUnit
{
    int64_t id = 0;
    std::string name, note, picture;
    Rarity rarity = Rarity::N;
    Color color = White;                   ///< behind the picture
    std::optional<int> number;             ///< what the list is sorted by
    int stars = 0;
    std::optional<AttributeType> attribute;
    std::string emblem;                    ///< a ZUR's kind of weapon, or the ZUR that carries a weapon: a picture's path
    std::string place;                     ///< where it serves
    bool isLocked = false;
    bool isNew = false;
    bool isChosen = false;                 ///< it is what the player is about to replace
};

class UnitCell : public ListCell<ListedUnit>
{
public:
    Task<> Show(ListedUnit const& unit) override;
    int64_t Id() const { return id; }

private:
    int64_t id = 0;
    Ref<Image> back, picture, frame, attribute, emblem;
    Ref<Text> name, note;
    Ref<Stars> stars;
    Ref<SceneObject> number, rank, emblemBase, place, locked, isNew, chosen;

    FIELDS(UnitCell, back, picture, frame, attribute, emblem, name, note, stars, number, rank, emblemBase, place, locked, isNew, chosen)
};

class UnitList : public Component
{
public:
    struct Kind
    {
        std::string_view setting;          ///< of the filter and the sort key
        std::string_view title, cell;
        ListAxis axis = ListAxis::Horizontal;
        int lanes = 2;
        glm::vec2 spacing{28, 16};
        bool canLock = false;
    };
    using Source = std::function<std::vector<ListedUnit>(LocalData::FilterData const&, LocalData::SortData const&)>;

    /// The source is asked again whenever the player's records or his settings change.
    void Prepare(Kind const& kind, Source source);
    void Refresh();

    std::vector<int64_t> const& Ids() const { return ids; }
    /// A tap is meant to lock.
    bool IsLocking() const { return lockButton->IsOn(); }

    Event<int64_t> onTap, onHold;
    Ref<ScreenHeader> header;

private:
    Task<> ChooseSort();
    Task<> ChooseFilter();
    void TurnOrder();
    void ShowFromStart();

    Source source;
    std::shared_ptr<LocalData::SortData> sort;
    std::shared_ptr<LocalData::FilterData> filter;
    std::vector<int64_t> ids;
    Ref<Button> filterButton, sortButton, orderButton;
    Ref<Toggle> lockButton;
    Ref<RecyclingList> cells;
    Ref<SceneObject> nothing;

    FIELDS(UnitList, header, filterButton, sortButton, orderButton, lockButton, cells, nothing)
};

}
