#include "scenes/unit/SkillRow.h"

#include "app/window/DialogManager.h"
#include "framework/assets/ExternalResources.h"
#include "ui/details/SkillWindow.h"

namespace ziz {

CONTENT_COMPONENT(SkillRow)

void SkillRow::Show(data::rt::SkillPage const& skill, int ownStage)
{
    shown = skill;
    own = ownStage;
    ExternalResources::Show(icon, skill.icon).Forget();
    skillName->SetText(skill.name);
    level->SetText(fmt::format("Lv {}", skill.level));
    description->SetText(skill.simpleDescription.empty() ? skill.description : skill.simpleDescription);
}

void SkillRow::TellMore()
{
    auto page = shown;
    if (showsNext && own > 0)
        page.rank = own + 1;
    DialogManager::Open<SkillWindow>(std::move(page), own).Forget();
}

}
