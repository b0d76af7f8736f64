// Four ZUR against fifty aliens, to look at and to measure. Nobody wins.
#pragma once

#include "platform/world/Camera.h"
#include "platform/world/Effect.h"

namespace ziz::devkit {

/// A model with an animator, in this state from so many seconds on.
SceneObject& AddMachine(SceneObject& parent, std::string_view model, glm::vec3 place, float turn, std::string_view state, float from = 0);

/// Puts a model into a machine's hand, or on another of its nodes.
SceneObject& Arm(SceneObject& machine, std::string_view model, std::string_view node = "WeaponAttach_R");

/// An effect that begins at once, in an object of its name.
Effect& PlayEffect(SceneObject& parent, std::string_view name, glm::vec3 place = glm::vec3(0), Color const& tint = White);

/// Light and ground, below `parent`.
void AddStage(SceneObject& parent, std::string_view stage);
/// The same, and all that fight there.
void AddSampleBattle(SceneObject& parent, std::string_view stage, bool isFirstSquad = true);

void Look(Camera& camera, glm::vec3 from, glm::vec3 at);
/// As a player sees a battle: from behind the squad or from above.
void LookAtBattle(Camera& camera, bool isAbove);

/// Steps the world until everything moves.
void LetPass(double seconds);

}
