#include "platform/Transform.h"

#include "platform/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/world/ModelInstance.h"

#include <glm/ext/matrix_transform.hpp>

namespace platform {

Transform const* Transform::ParentTransform() const
{
    auto const* parent = object.Parent();
    return parent ? &parent->transform : nullptr;
}

void Transform::Settle() const
{
    if (rect)
        rect->Settle();
}

glm::mat4 Transform::LocalMatrix() const
{
    Settle();
    auto moved = glm::translate(glm::mat4(1), localPosition);
    return glm::scale(moved * glm::mat4_cast(localRotation), localScale);
}

glm::mat4 Transform::WorldMatrix() const
{
    if (model)
        return model->PlaceOf(node);
    auto const* parent = ParentTransform();
    return parent ? parent->WorldMatrix() * LocalMatrix() : LocalMatrix();
}

glm::vec3 Transform::Position() const
{
    if (model)
        return model->PlaceOf(node)[3];
    Settle();
    auto const* parent = ParentTransform();
    return parent ? parent->ToWorld(localPosition) : localPosition;
}

glm::quat Transform::Rotation() const
{
    if (model)
    {
        auto const place = glm::mat3(model->PlaceOf(node));
        return glm::quat_cast(glm::mat3(glm::normalize(place[0]), glm::normalize(place[1]), glm::normalize(place[2])));
    }
    auto const* parent = ParentTransform();
    return parent ? parent->Rotation() * localRotation : localRotation;
}

void Transform::SetPosition(glm::vec3 position)
{
    auto const* parent = ParentTransform();
    localPosition = parent ? parent->ToLocal(position) : position;
    if (rect)
        rect->TakePosition();
}

void Transform::SetRotation(glm::quat rotation)
{
    auto const* parent = ParentTransform();
    localRotation = parent ? glm::inverse(parent->Rotation()) * rotation : rotation;
}

glm::vec3 Transform::ToWorld(glm::vec3 localPoint) const
{
    return WorldMatrix() * glm::vec4(localPoint, 1);
}

glm::vec3 Transform::ToLocal(glm::vec3 worldPoint) const
{
    return glm::inverse(WorldMatrix()) * glm::vec4(worldPoint, 1);
}

}
