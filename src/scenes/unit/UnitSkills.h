#pragma once

#include "data/guide/SkillPage.h"

namespace ziz {

/// What a unit has learnt.
std::vector<data::rt::SkillPage> SkillsInOrder(data::rt::Character const& pilot);
std::vector<data::rt::SkillPage> SkillsInOrder(data::rt::ZUR const& zur);

}
