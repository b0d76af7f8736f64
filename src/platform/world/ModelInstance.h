// Shows a model. Its nodes become objects below this one, where others can find and follow them.
#pragma once

#include "platform/SceneObject.h"
#include "platform/world/Model.h"
#include "platform/world/PropertyBlock.h"

namespace platform {

class PoseClip;
struct AnimatorController;

/// States of an Animator on the same object move it. Where its nodes are is worked out only if someone looks or asks.
class ModelInstance : public Component
{
public:
    ~ModelInstance() override;

    std::shared_ptr<Model const> const& GetModel() const { return model; }
    void SetModel(std::shared_ptr<Model const> wanted);

    PropertyBlock properties;
    bool castsShadow = true;
    float opacity = 1;               ///< below 1 it is the echo of a machine, without a shadow

    /// The object of a node, such as "WeaponAttach_R"; null if the model has none of this name.
    SceneObject* Node(std::string_view name) const;

    /// What an Animator plays on it if nobody gave it something else; null if the model's file names nothing.
    std::shared_ptr<AnimatorController const> States() const;
    /// Goes to this moment of a state; from another state it takes a moment.
    void Show(std::shared_ptr<PoseClip const> const& clip, float time);

    /// Where a node is in the world.
    glm::mat4 PlaceOf(int node) const;
    /// Where the model's own space lies in the world, and the nodes in that.
    glm::mat4 Base() const;
    std::vector<glm::mat4> const& Places() const;

    /// All that are on, in the order in which they came.
    static std::vector<ModelInstance*> const& All();

private:
    /// A moment of a state.
    struct Moment
    {
        std::shared_ptr<PoseClip const> clip;
        float time = 0;
    };

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void MakeNodes();
    void LeaveNodes();

    std::shared_ptr<Model const> model;
    std::shared_ptr<Model const> made;       ///< whose nodes there are
    std::vector<Ref<SceneObject>> nodes;

    Moment now, before;
    double changedAt = -1;                   ///< when it left the state before
    mutable std::vector<glm::mat4> places;
    mutable bool isStale = true;

    FIELDS(ModelInstance, model, castsShadow, opacity)
};

}
