// The player chooses where a pilot's skill goes: the field grows dark around its region, and a line says what to do.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/content/Tween.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class SkillRegionView : public HudView
{
public:
    void Update() override;
    void Finish() override;
    void AttachSkillRegion(SceneObject& wanted, Master::SkillRegionRecord const& shape, bool follows) override;

private:
    void OnShow() override { touchandRelease->SetActive(false); }
    void OnDisable() override { Darken(false); }
    void Darken(bool isDark);

    Ref<SceneObject> touchandRelease, finger;
    Ref<Text> word;
    Ref<Animator> gestures;
    Ref<SceneObject> region, night;
    Tween growing;
    bool isDark = false, followsFinger = false;

    FIELDS(SkillRegionView, touchandRelease, finger, word, gestures)
};

}
