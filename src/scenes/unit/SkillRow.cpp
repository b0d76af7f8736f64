#include "scenes/unit/SkillRow.h"

#include "framework/assets/ExternalResources.h"

namespace ziz {

CONTENT_COMPONENT(SkillRow)

void SkillRow::Show(data::rt::SkillPage const& skill)
{
    ExternalResources::Show(icon, skill.icon).Forget();
    skillName->SetText(skill.name);
    level->SetText(fmt::format("Lv {}", skill.level));
    description->SetText(skill.simpleDescription.empty() ? skill.description : skill.simpleDescription);
}

}
