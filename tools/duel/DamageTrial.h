// What a unit and an enemy do to each other with single hits, by numbers that a text tells.
#pragma once

#include <filesystem>

namespace ziz {

/// A line for each side, as in `player {level 30, attack 900, fighting 400}` and `enemy {level 30, defence 2}`. DamageTrial.cpp has all names.
void PrintDamageTrial(std::filesystem::path const& file);

}
