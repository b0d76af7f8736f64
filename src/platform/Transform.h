// Where an object is, relative to its parent and in the world.
#pragma once

#include "Common.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

namespace platform {

class ModelInstance;
class RectTransform;
class SceneObject;

class Transform
{
public:
    explicit Transform(SceneObject const& object) : object(object) {}

    glm::vec3 localPosition{0};
    glm::quat localRotation{1, 0, 0, 0};
    glm::vec3 localScale{1};

    /// The rectangle of a widget, which keeps the position; null for everything else.
    RectTransform* rect = nullptr;

    /// The model of which the object is a node: it stands where the model's movement puts it. Null for all others.
    ModelInstance const* model = nullptr;
    int node = -1;

    glm::mat4 LocalMatrix() const;
    glm::mat4 WorldMatrix() const;

    glm::vec3 Position() const;
    glm::quat Rotation() const;
    void SetPosition(glm::vec3 position);
    void SetRotation(glm::quat rotation);

    glm::vec3 ToWorld(glm::vec3 localPoint) const;
    glm::vec3 ToLocal(glm::vec3 worldPoint) const;

    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
    glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }

private:
    Transform const* ParentTransform() const;
    void Settle() const;

    SceneObject const& object;
};

}
