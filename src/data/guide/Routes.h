// Where the player can get a thing, and whether he can go there now.
#pragma once

#include "data/runtime/ItemContainer.h"

namespace data::rt {

struct Route
{
    /// How the levels of a weapon there compare with those that were asked for.
    enum class Levels { None, Same, Lower, Higher };

    ObtainKind kind{};
    int id = 0;             ///< of the stage, gacha, product or event
    std::string kindName;   ///< "ドロップ"
    std::string name;
    bool isOpen = true;
    Levels levels = Levels::None;
};

/// What can't be sought, such as money, has none. A machine can be built from its fragments, too.
std::vector<Route> RoutesTo(ItemContainer const& thing);

}
