// Whether a list shows something that the player filters it for. Pilots and ZURs count by the row of their limit-break stage.
#pragma once

#include "data/local/UserFilterData.h"
#include "data/runtime/ItemContainer.h"
#include "data/runtime/PlayerResource.h"
#include "data/runtime/Views.h"

namespace data::rt {

class Item;
using LocalData::FilterData;

/// What the player owns, with the skills, properties and extended weapons that only his own have.
bool Passes(FilterData const& filter, Character const& pilot);
bool Passes(FilterData const& filter, ZUR const& zur);
bool Passes(FilterData const& filter, Weapon const& weapon);
bool Passes(FilterData const& filter, Item const& item);

bool Passes(FilterData const& filter, Master::CharacterRecord const& pilot);
bool Passes(FilterData const& filter, Master::ZurRecord const& zur);
bool Passes(FilterData const& filter, Master::WeaponRecord const& weapon);
bool Passes(FilterData const& filter, Master::ItemRecord const& item);
bool Passes(FilterData const& filter, PlayerResource const& picture);

/// A present in the box.
bool Passes(FilterData const& filter, ItemContainer const& present);

}
