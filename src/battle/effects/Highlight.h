// How a fighter's model stands out while the region of a skill is chosen, and what has splashed on it.
#pragma once

#include "battle/enemies/EnemySide.h"

namespace ziz::Battle {

void Highlight(SceneObject* fighter, SkillHighlightType type);

constexpr int MostStains = 4;
/// 0 is clean.
void Stain(SceneObject& fighter, int level);

}
