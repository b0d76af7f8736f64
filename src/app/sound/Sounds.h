// The sounds that code asks for. Numbers are rows of the sound table; content/sound tells how each is made.
#pragma once

#include "framework/sound/SoundManagement.h"

namespace ziz::Sounds {

using Modules::Cue;

constexpr int Bgm_TacticsStory = 23;
constexpr int Bgm_TacticsTicket = 24;
constexpr int Bgm_Home = 6555;
constexpr int Bgm_Event = 6555;
constexpr int Bgm_Gacha = 6556;
constexpr int Bgm_Organization = 6557;
constexpr int Bgm_Shop = 6558;
constexpr int Bgm_BattleResult = 6559;
constexpr int Bgm_SlotLoginBonus = 20566;

constexpr int Jingle_Win = 26;
constexpr int Jingle_Lose = 27;

inline Cue const Bgm_Title{"bgm/title", "bgm_title"};

inline Cue const Open{"se/system_01", "se_system_002"};
inline Cue const Confirm{"se/system_01", "se_system_003"};
inline Cue const Reject{"se/system_01", "se_system_004"};
inline Cue const Touch{"se/system_01", "se_system_005"};
inline Cue const Warning{"se/system_01", "se_system_008"};
inline Cue const TitleStart{"se/system_01", "se_system_000"};

}
