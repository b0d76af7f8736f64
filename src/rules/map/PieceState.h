// What the course of a map reads and changes of a squad as of a group of enemies.
#pragma once

#include "rules/map/MapPlay.h"

namespace ziz::Simulation {

inline Piece PieceOf(MapPlay::Squad const& squad) { return {false, squad->GroupNum}; }
inline Piece PieceOf(MapPlay::Enemy const& enemy) { return {true, enemy->unitNum()}; }

/// The records call it "already acting", yet mean that the piece may still act in this turn.
inline bool& MayAct(MapPlay::Squad const& squad) { return squad->info.alreadyActing; }
inline bool& MayAct(MapPlay::Enemy const& enemy) { return enemy->state.alreadyActing; }

inline int& SquareOf(MapPlay::Squad const& squad) { return squad->info.currentMassId; }
inline int& SquareOf(MapPlay::Enemy const& enemy) { return enemy->state.currentMassId; }

}
