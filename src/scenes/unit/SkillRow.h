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
    void Show(data::rt::SkillPage const& skill, bool hasLevel = true);

private:
    void TellMore() override;

    data::rt::SkillPage shown;
    bool showsNext = false;      ///< what a touch tells marks its owner's stage, and begins with the one after it
    Ref<Image> icon;
    Ref<Text> skillName, level, description;

    FIELDS(SkillRow, showsNext, icon, skillName, level, description)
};

}
