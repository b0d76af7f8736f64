// The way from a button to the film of a draw.
#pragma once

#include "data/runtime/GachaData.h"

namespace ziz {

/// Asks the player, pays and draws; then the film opens. Who lacks something is told where it is to be had.
Task<> Draw(int gachaId, int count);

/// Whether the player draws for the first time, which costs nothing and may be repeated.
bool IsFirstDraw();

/// "10人のうち1人はSSRです。", or nothing if the draw promises nothing.
std::string PromiseOf(Master::GachaRecord const& gacha, int count);

}
