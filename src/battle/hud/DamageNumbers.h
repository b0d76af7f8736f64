// Numbers that rise from the field.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class DamageNumbers : public HudView
{
public:
    void PopDamage(glm::vec3 place, DamageResult const& result, bool isTakenByUnit) override;
    void PopMiss(glm::vec3 place) override;

private:
    void Pop(glm::vec3 place, std::string text, std::string_view color);
    Task<> Rise(Ref<Text> number);
};

}
