// Teaches the lessons of a new player's first battle: holds it, points with a finger, and opens pages of help.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/RectTransform.h"

namespace ziz::Battle {

class TutorialGuide : public HudView
{
public:
    /// Where the led unit is to go, or where a pilot's skill belongs.
    void ShowTargetPoint(glm::vec3 place) override;
    /// The region of a pilot's skill is to be drawn from one place to the other.
    void ShowGuideTargetPoint(glm::vec3 from, glm::vec3 to) override;
    void HideTargetPoint() override;
    bool IsGuideShown() const override { return finger->Object().IsActiveSelf(); }
    bool IsFinishGuide() const override { return isFollowed; }

    void FinishTutorialPilot() override { Release(); }

private:
    void OnShow() override;
    void OnUpdate() override;
    /// The finger shows the way again and again.
    void OnLateUpdate() override;

    void Teach(TutorialState lesson);
    Task<> TeachToMove(glm::vec3 goal);
    Task<> TeachByHelp(int helpId, TutorialState next);
    void TeachPilot();

    void Hold();
    void Release();
    /// The player has to touch where the finger is; gives the pixel.
    Task<glm::vec2> TouchAtFinger();

    Ref<SceneObject> mask;           ///< dims what is not meant
    Ref<RectTransform> finger;
    glm::vec3 from{0}, to{0};
    std::optional<glm::vec2> touched;  ///< in this frame
    TutorialState taught = TutorialState::None;
    bool isFollowed = true;
    float way = 0;                   ///< seconds that the finger has been on it

    FIELDS(TutorialGuide, mask, finger)
};

}
