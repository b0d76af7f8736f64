// A skill with its text, on the status pages of pilots and ZURs.
#pragma once

#include "data/guide/SkillPage.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

class SkillRow : public Component
{
public:
    void Show(data::rt::SkillPage const& skill);

private:
    Ref<Image> icon;
    Ref<Text> skillName, level, description;

    FIELDS(SkillRow, icon, skillName, level, description)
};

}
