#include "scenes/unit/SkillRow.h"

#include "app/window/DialogManager.h"
#include "framework/assets/ExternalResources.h"
#include "ui/details/SkillWindow.h"

namespace ziz {

CONTENT_COMPONENT(SkillRow)

void SkillRow::Show(data::rt::SkillPage const& skill, bool hasLevel)
{
    shown = skill;
    ExternalResources::Show(icon, skill.icon).Forget();
    skillName->SetText(skill.name);
    level->SetText(fmt::format("Lv {}", skill.level));
    if (!hasLevel)
        level->SetActive(false);
    description->SetText(skill.simpleDescription.empty() ? skill.description : skill.simpleDescription);
}

void SkillRow::TellMore()
{
    auto page = shown;
    if (showsNext)
        ++page.rank;
    SoundUtility::PlaySE(SEType::Touch);
    DialogManager::Open<SkillWindow>(std::move(page), showsNext ? shown.rank : 0).Forget();
}

}
