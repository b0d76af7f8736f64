#include "platform/world/ModelInstance.h"

namespace platform {

void ModelInstance::OnWake()
{
    MakeNodes();
}

void ModelInstance::SetModel(std::shared_ptr<Model const> wanted)
{
    model = std::move(wanted);
    MakeNodes();
}

/// Objects that are there already, such as those that a template hangs something on, take their places.
void ModelInstance::MakeNodes()
{
    if (made == model)
        return;
    for (auto const& node : std::exchange(nodes, {}))
        if (node && made)
            node->Destroy();
    made = model;
    if (!model)
        return;
    for (auto const& node : model->nodes)
    {
        auto& parent = node.parent < 0 ? Object() : *nodes[size_t(node.parent)];
        auto* object = Object().FindDeep(node.name);
        if (!object)
            object = &parent.AddChild(node.name);
        else if (object->Parent() != &parent)
            object->SetParent(&parent);
        object->transform.localPosition = node.position;
        object->transform.localRotation = glm::quat(glm::radians(node.degrees));
        nodes.push_back(object);
    }
}

SceneObject* ModelInstance::Node(std::string_view name) const
{
    auto const index = made ? made->Find(name) : -1;
    return index < 0 ? nullptr : nodes[size_t(index)].Get();
}

}
