#include "scenes/growth/SkillRaiseWindow.h"

#include "ui/details/SkillWindow.h"

namespace ziz {

void SkillRaiseWindow::Prepare(data::rt::SkillStep step)
{
    skill->Show(step.now);
    kind->SetText(std::string(CategoryOf(step.now.slot)));
    levelBefore->SetText(fmt::format("Lv {}", step.now.level));
    levelAfter->SetText(fmt::format("Lv {}", step.next.level));
    textBefore->SetText(step.now.description);
    textAfter->SetText(step.next.description);
    materials->Show(step.price);
}

}
