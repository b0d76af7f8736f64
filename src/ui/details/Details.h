#pragma once

#include "data/runtime/ItemContainer.h"

namespace ziz {

/// Opens the window that tells about such a thing, or about the very weapon that the player has got; of money and the like there is
/// nothing to tell. With `hasRoutes`, it leads to where the thing is to be had, if there is such a place; with `showsMachine`, from a
/// fragment to the machine that is built from it.
void ShowDetails(data::rt::ItemContainer thing, bool hasRoutes = true, bool showsMachine = false);

/// The same for an item of which the player needs so many. If he sets out for it, results tell how far he has come.
void ShowNeeded(data::rt::ItemContainer const& item, bool showsMachine = false);

}
