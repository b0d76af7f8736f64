// What is seen of an enemy: its model, which may leave its place on the ground, and how that stands out.
#pragma once

#include "battle/enemies/EnemySide.h"
#include "battle/units/Motion.h"
#include "platform/world/NavigationAgent.h"

namespace ziz::Battle {

class BattleContext;

/// In a battle that nobody sees it has no object and does nothing.
class EnemyLook
{
public:
    /// `model` is a file of content/world/models.
    EnemyLook(BattleContext const& battle, EnemyStats const& stats, std::string_view model, Motion& motion);
    ~EnemyLook();

    SceneObject* Object() const { return body.Get(); }
    SceneObject* Node(std::string_view name) const { return body ? body->FindDeep(name) : nullptr; }
    /// Pushes others aside and is pushed. Null in a battle that nobody sees, and while it passes through others.
    NavigationAgent* Agent() const { return agent && agent->IsActiveAndEnabled() ? agent.Get() : nullptr; }
    void SwitchAgent(bool isOn);

    /// It comes out of the ground, for another life.
    void Appear(glm::vec3 position, glm::vec3 forward);
    bool HasRisen() const;
    void Update(float seconds);
    /// The model may be lifted off the body's place, and turned in the body's own space.
    void Place(glm::vec3 position, glm::vec3 forward, glm::vec3 lift, glm::quat const& tilt);
    /// Its light goes out, and wounds show where a blade has cut.
    void Die(bool isCut);
    /// Nothing is left but what bursts and burns.
    void HideModel();
    void SetHidden(bool isHidden);
    /// Its effects stand still, or go on.
    void Hold(bool isHeld);

    /// It was hit.
    void Flash();
    void Highlight(SkillHighlightType type);

private:
    Ref<SceneObject> body, figure;
    Ref<NavigationAgent> agent;
    float height;
    float risenFor = 0, flashFor = 0;
    SkillHighlightType highlight = SkillHighlightType::None;
    bool isHeld = false;
};

}
