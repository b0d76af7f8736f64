#include "scenes/unit/SkillRow.h"

#include "app/window/DialogManager.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/ContentFile.h"
#include "ui/details/SkillWindow.h"

namespace ziz {

CONTENT_COMPONENT(SkillRow)

void SkillRow::Show(data::rt::SkillPage const& skill, int ownStage)
{
    shown = skill;
    own = ownStage;
    bool const isLearnt = skill.level > 0;
    if (isLearnt)
        ExternalResources::Show(icon, skill.icon).Forget();
    else
        icon->SetSprite(Sprite::Load(ContentPath("icons/lock.png")));
    skillName->SetText(isLearnt ? skill.name : fmt::format("★{}で増える", skill.rank));
    level->SetText(isLearnt ? fmt::format("Lv {}", skill.level) : skill.name);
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
