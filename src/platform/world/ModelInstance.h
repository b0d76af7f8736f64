// Shows a model. Its nodes become objects below this one, where others can find and follow them.
#pragma once

#include "platform/SceneObject.h"
#include "platform/world/Model.h"
#include "platform/world/PropertyBlock.h"

namespace platform {

/// States of an Animator on the same object move it. A hidden model costs next to nothing.
class ModelInstance : public Component
{
public:
    std::shared_ptr<Model const> const& GetModel() const { return model; }
    void SetModel(std::shared_ptr<Model const> wanted);

    PropertyBlock properties;
    bool castsShadow = true;
    float opacity = 1;               ///< below 1 it is the echo of a machine, without a shadow

    /// The object of a node, such as "WeaponAttach_R"; null if the model has none of this name.
    SceneObject* Node(std::string_view name) const;

private:
    void OnWake() override;
    void MakeNodes();

    std::shared_ptr<Model const> model;
    std::shared_ptr<Model const> made;       ///< whose nodes there are
    std::vector<Ref<SceneObject>> nodes;

    FIELDS(ModelInstance, model, castsShadow, opacity)
};

}
