#include "scenes/profile/FirstSkills.h"

namespace ziz {

std::vector<data::rt::SkillPage> FirstSkills(std::initializer_list<std::pair<data::rt::SkillSlot, int>> places)
{
    std::vector<data::rt::SkillPage> pages;
    for (auto const& [slot, id] : places)
        if (id != 0)
            pages.push_back(PageOf(slot, id, 1, 1));
    std::erase_if(pages, &data::rt::SkillPage::IsEmpty);
    return pages;
}

}
