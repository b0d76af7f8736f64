// Teaches the lessons of a new player's first battle: holds it, points with a finger, and opens pages of help.
#pragma once

#include "battle/hud/HudView.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

namespace ziz::Battle {

/// Lets a widget stand out while the guide dims the others.
void LiftAboveMask(SceneObject& widget, bool isLifted);

class TutorialGuide : public HudView
{
public:
    void ShowTargetPoint(glm::vec3 place) override;
    void ShowGuideTargetPoint(glm::vec3 from, glm::vec3 to) override;
    void FinishTutorialPilot() override { Release(); }

private:
    void OnShow() override;
    void OnUpdate() override;
    /// The finger shows the way again and again.
    void OnLateUpdate() override;

    void Teach(TutorialState lesson);
    Task<> TeachToMove(glm::vec3 goal);
    Task<> TeachAttributes();
    void TeachByHelp(int helpId, TutorialState next);
    void TeachPilot(PlayerUnit const& unit, ButtonMark mark, std::string_view what);

    void Hold();
    void Release();
    void Say(std::string text);
    /// The player has to touch where the finger is; gives the pixel.
    Task<glm::vec2> TouchAtFinger();

    Ref<SceneObject> mask, front;    ///< dims what is not meant; says what to do
    Ref<SceneObject> call, speaker;  ///< a short line, or the operator
    Ref<Text> speech;
    Ref<RectTransform> finger;
    glm::vec3 from{0}, to{0};
    std::optional<glm::vec2> touched;  ///< in this frame
    TutorialState taught = TutorialState::None;
    float way = 0;                   ///< seconds that the finger has been on it

    FIELDS(TutorialGuide, mask, front, call, speaker, speech, finger)
};

}
