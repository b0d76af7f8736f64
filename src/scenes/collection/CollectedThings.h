// What the encyclopedia's lists show: all there is of one kind, whether the player has met it or not.
#pragma once

#include "data/local/UserSortData.h"
#include "data/runtime/Dictionary.h"
#include "data/runtime/ListFilter.h"

namespace ziz {

struct CollectedThing
{
    int id = 0;
    std::string name, number, note, picture;
    std::optional<Rarity> rarity;
    std::optional<AttributeType> attribute;
    int attributeWorth = 0;                ///< percent
    DateTime metAt;
    std::vector<float> worth;              ///< one for each label of the sort window

    bool IsMet() const { return metAt != DateTime(); }
};

struct CollectionChoice
{
    int continent = 0;                     ///< 0: the whole world. Of a country elsewhere nothing counts.
    LocalData::FilterData const& filter;
    LocalData::SortData const& sort;
};

std::vector<CollectedThing> CollectedThings(data::rt::Catalogue catalogue, CollectionChoice const& choice);

}
