// How far a pilot or the player has come to his next level, and what he has just learnt.
#pragma once

#include "platform/content/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz {

class GrowthGauge : public Component
{
public:
    struct Stage
    {
        int level = 0;
        float share = 0;  ///< of the way to the next level
    };

    /// `at` knows the stage for any experience.
    void Show(int before, int after, std::function<Stage(int exp)> at);
    /// For a unit that learns nothing.
    void ShowLevel(int level);
    /// From before to after, with a word at each new level.
    void Grow();
    bool IsGrowing() const { return growing.IsRunning(); }
    void Complete() { growing.Complete(); }

private:
    void ShowAt(int exp);

    std::function<Stage(int)> at;
    int before = 0, after = 0, level = 0;
    Tween growing;

    Ref<Text> m_CharacterLevelText, m_ExpGain;
    Ref<Image> fill;
    Ref<SceneObject> m_ExpGage, m_LevelUpObj, m_LendingMark;

    FIELDS(GrowthGauge, m_CharacterLevelText, m_ExpGain, fill, m_ExpGage, m_LevelUpObj, m_LendingMark)
};

}
