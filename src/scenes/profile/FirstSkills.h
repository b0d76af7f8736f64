#pragma once

#include "data/guide/SkillPage.h"

namespace ziz {

/// The skills with these ids, as everybody gets them: at their first rank and level. An id of 0 is an empty place.
std::vector<data::rt::SkillPage> FirstSkills(std::initializer_list<std::pair<data::rt::SkillSlot, int>> places);

}
