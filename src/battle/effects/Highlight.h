// How a fighter's model stands out while the region of a skill is chosen.
#pragma once

#include "battle/enemies/EnemySide.h"

namespace ziz::Battle {

void Highlight(SceneObject* fighter, SkillHighlightType type);

}
