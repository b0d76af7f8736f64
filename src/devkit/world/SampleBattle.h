// Four ZUR against fifty aliens, to look at and to measure. Nobody wins.
#pragma once

#include "platform/world/Camera.h"

namespace ziz::devkit {

/// A model with an animator, in this state from so many seconds on.
SceneObject& AddMachine(SceneObject& parent, std::string_view model, glm::vec3 place, float turn, std::string_view state, float from = 0);

/// Puts a model into a machine's hand, or on another of its nodes.
SceneObject& Arm(SceneObject& machine, std::string_view model, std::string_view node = "WeaponAttach_R");

/// Its light and ground and all that fight on it, below `parent`.
void AddSampleBattle(SceneObject& parent, std::string_view stage, bool isFirstSquad = true);

void Look(Camera& camera, glm::vec3 from, glm::vec3 at);
/// As a player sees a battle: from behind the squad or from above.
void LookAtBattle(Camera& camera, bool isAbove);

/// Steps the world until everything moves.
void LetPass(double seconds);

}
