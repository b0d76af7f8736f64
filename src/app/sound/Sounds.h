// Ids of the music that screens ask for: rows of the sound table.
#pragma once

namespace ziz::Sounds {

constexpr int Bgm_Home = 6555;
constexpr int Bgm_Event = 6555;
constexpr int Bgm_BattleResult = 6559;
constexpr int Bgm_SlotLoginBonus = 20566;

}
