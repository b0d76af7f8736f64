// A pilot uses his skill: he crosses the screen, and the skill starts when he has been seen. A touch takes him off.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class SkillCutIn : public HudView, public PressHandler
{
public:
    bool IsActiveCutin() const override { return isActive; }
    bool PlayCharacterSkillCutIn(int unit, std::function<void()> finished) override;
    /// He goes at once. The end is told as always, after the usual wait.
    void CancelSkillCutIn() override;

    void OnPointerDown(PointerEvent&) override { isSkipped = true; }

private:
    void OnShow() override;
    Task<> Load(int unit, std::string path);
    void SetAsset(UnitStats const& unit);
    Task<> Play(int unit, std::function<void()> finished);
    /// As long as it takes, or until somebody has seen enough.
    Task<> Announce(int unit);

    Ref<SceneObject> cutIn;
    Ref<Animator> CutinAnim;
    Ref<Image> CharacterRoot, CharacterShadow;
    Ref<Text> CharacterName, skillName;
    std::map<int, std::shared_ptr<Sprite const>> pictures;  ///< by unit; loaded before anyone needs them
    std::set<int> known;                     ///< units whose pilots have been seen in this battle
    bool isActive = false, isSkipped = false;
    int plays = 0;

    FIELDS(SkillCutIn, cutIn, CutinAnim, CharacterRoot, CharacterShadow, CharacterName, skillName)
};

}
