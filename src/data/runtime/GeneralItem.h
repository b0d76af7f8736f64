#pragma once

#include "master/Enums.h"

namespace data::rt {

/// Items that stand in for those of any pilot or ZUR of a rarity. Each is the first of a row that goes from N to SSR.
enum class GeneralItem { PilotFragment = 991, ZurFragment = 995, TraitFragment = 6'000'008 };

constexpr int GeneralItemId(GeneralItem kind, ziz::Rarity rarity)
{
    return int(kind) + std::clamp(int(rarity), int(ziz::Rarity::N), int(ziz::Rarity::SSR)) - int(ziz::Rarity::N);
}

/// Fragments of no pilot in particular, of a rarity from R on: they only become other ones.
constexpr int PlainFragmentId(ziz::Rarity rarity) { return int(rarity) * 1000; }

/// What fragments of ZURs are exchanged for. It only pays, as money does.
constexpr int ExchangedFragment = 999;

}
