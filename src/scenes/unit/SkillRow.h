// A skill with its text, on the status pages of pilots and ZURs. A touch shows it at every stage and level.
#pragma once

#include "data/guide/SkillPage.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/kit/TellsMore.h"

namespace ziz {

class SkillRow : public TellsMore
{
public:
    void Show(data::rt::SkillPage const& skill) { Show(skill, skill.rank); }
    /// Its owner has it at this stage; 0 if he doesn't have it yet.
    void Show(data::rt::SkillPage const& skill, int ownStage);

private:
    void TellMore() override;

    data::rt::SkillPage shown;
    int own = 0;
    bool showsNext = false;      ///< what a touch tells begins with the stage after its owner's
    Ref<Image> icon;
    Ref<Text> skillName, level, description;

    FIELDS(SkillRow, showsNext, icon, skillName, level, description)
};

}
