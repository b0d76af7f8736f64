#include "platform/world/ModelInstance.h"

#include "platform/Clock.h"
#include "platform/content/Animator.h"
#include "platform/content/ContentFile.h"
#include "platform/world/model/Pose.h"

namespace platform {

static constexpr double ChangeTime = 0.12;

static std::vector<ModelInstance*>& Shown()
{
    static auto& shown = *new std::vector<ModelInstance*>;
    return shown;
}

std::vector<ModelInstance*> const& ModelInstance::All()
{
    return Shown();
}

ModelInstance::~ModelInstance()
{
    LeaveNodes();
}

void ModelInstance::OnWake()
{
    MakeNodes();
}

void ModelInstance::OnEnable()
{
    Shown().push_back(this);
}

void ModelInstance::OnDisable()
{
    std::erase(Shown(), this);
}

void ModelInstance::SetModel(std::shared_ptr<Model const> wanted)
{
    model = std::move(wanted);
    MakeNodes();
}

void ModelInstance::LeaveNodes()
{
    for (auto const& node : nodes)
        if (node)
            node->transform.model = nullptr;
}

/// Objects that are there already, such as those that a template hangs something on, take their places.
void ModelInstance::MakeNodes()
{
    if (made == model)
        return;
    LeaveNodes();
    if (!nodes.empty() && nodes[0])
        nodes[0]->Destroy();
    nodes.clear();
    made = model;
    now = before = {};
    isStale = true;
    if (!model)
        return;

    for (auto const& node : model->nodes)
    {
        auto& parent = node.parent < 0 ? Object() : *nodes[size_t(node.parent)];
        auto* object = Object().FindDeep(node.name);
        if (!object || (object->transform.model && object->transform.model != this))
            object = &parent.AddChild(node.name);
        else if (object->Parent() != &parent)
            object->SetParent(&parent);
        auto& transform = object->transform;
        transform.localPosition = node.position;
        transform.localRotation = glm::quat(glm::radians(node.degrees));
        transform.model = this;
        transform.node = int(nodes.size());
        nodes.push_back(object);
    }
    if (auto* animator = Object().Get<Animator>())
        animator->SetController(animator->GetController() ? animator->GetController() : States());
}

std::shared_ptr<AnimatorController const> ModelInstance::States() const
{
    return model && !model->motions.empty() ? AnimatorController::Load(ContentPath(model->motions)) : nullptr;
}

SceneObject* ModelInstance::Node(std::string_view name) const
{
    auto const index = made ? made->Find(name) : -1;
    return index < 0 ? nullptr : nodes[size_t(index)].Get();
}

void ModelInstance::Show(std::shared_ptr<PoseClip const> const& clip, float time)
{
    if (now.clip && now.clip != clip)
    {
        before = now;
        changedAt = GetClock().time;
    }
    if (now.clip != clip)
        now.clip = clip;
    now.time = time;
    isStale = true;
}

std::vector<glm::mat4> const& ModelInstance::Places() const
{
    if (!std::exchange(isStale, false) || !made)
        return places;
    auto pose = now.clip ? now.clip->At(now.time) : Pose();
    if (auto const share = (GetClock().time - changedAt) / ChangeTime; before.clip && share < 1)
        pose = Mix(before.clip->At(before.time), pose, float(share));
    places = PlaceNodes(*made, pose);
    return places;
}

/// The game may move a model as a whole by its first node.
glm::mat4 ModelInstance::Base() const
{
    auto const world = Object().transform.WorldMatrix();
    if (nodes.empty() || !nodes[0])
        return world;
    auto const& root = made->nodes[0];
    auto const& transform = nodes[0]->transform;
    if (transform.localPosition == root.position && transform.localScale == glm::vec3(1) && transform.localRotation == glm::quat(glm::radians(root.degrees)))
        return world;
    return world * transform.LocalMatrix() * glm::inverse(PlaceAt(root.position, root.degrees));
}

glm::mat4 ModelInstance::PlaceOf(int node) const
{
    return Base() * Places()[size_t(node)];
}

}
