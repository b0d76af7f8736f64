#pragma once

#include "data/guide/SkillPage.h"

namespace ziz {

/// What a unit has learnt, and behind it what a later limit-break stage will add: that has no level yet, and the stage as its rank.
std::vector<data::rt::SkillPage> SkillsInOrder(data::rt::Character const& pilot);
std::vector<data::rt::SkillPage> SkillsInOrder(data::rt::ZUR const& zur);

}
