// A pilot uses his skill: he crosses the screen, and the skill starts when he has been seen.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/content/Animator.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

class SkillCutIn : public HudView
{
public:
    bool IsActiveCutin() const override { return isActive; }
    bool PlayCharacterSkillCutIn(int unit, std::function<void()> finished) override;
    /// He goes at once. The end is told as always, after the usual wait.
    void CancelSkillCutIn() override;

private:
    void OnShow() override;
    Task<> Load(int unit, std::string path);
    void SetAsset(UnitStats const& unit);
    Task<> Play(std::function<void()> finished);
    /// Twice as fast in quick play, but for the moment after it.
    Task<> Announce();

    Ref<SceneObject> cutIn;
    Ref<Animator> CutinAnim;
    Ref<Image> CharacterRoot, CharacterShadow;
    Ref<Text> CharacterName, skillName;
    std::map<int, std::shared_ptr<Sprite const>> pictures;  ///< by unit; loaded before anyone needs them
    bool isActive = false;
    int plays = 0;

    FIELDS(SkillCutIn, cutIn, CutinAnim, CharacterRoot, CharacterShadow, CharacterName, skillName)
};

}
