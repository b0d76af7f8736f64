// What one unit of a squad can do: its skills and values, and below them what these mean.
#pragma once

#include "data/runtime/Unit.h"
#include "platform/ui/ScrollRect.h"
#include "scenes/unit/UnitPage.h"

namespace ziz {

class UnitStatusData : public Component
{
public:
    void Show(data::rt::Unit const& unit);

private:
    void OnWake() override;
    void ShowWeapon(data::rt::Weapon const& weapon);

    Ref<SceneObject> empty, filled, zur, arrow;
    Ref<ScrollRect> scroll;
    Ref<Image> charaImage, zurImage, weaponImage, line;
    Ref<Text> charaText, level, weaponText, weaponTrait, explanation;
    Ref<RowList<SkillRow>> skills, zurSkills;
    Ref<RowList<UnitValue>> values;

    FIELDS(UnitStatusData, empty, filled, zur, arrow, scroll, charaImage, zurImage, weaponImage, line, charaText, level, weaponText, weaponTrait,
           explanation, skills, zurSkills, values)
};

}
