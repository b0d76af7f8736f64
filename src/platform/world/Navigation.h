// Where one can walk: a round field, less what stands on it.
#pragma once

#include "platform/SceneObject.h"

namespace platform {

/// The ground that agents walk on, around its object. Without one they walk anywhere.
class NavigationField : public Component
{
public:
    float radius = 150;

private:
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(NavigationField, radius)
};

/// Nobody walks through it.
class NavigationObstacle : public Component
{
public:
    float radius = 5;
    float height = 20;           ///< what flies or looks higher passes over it

private:
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(NavigationObstacle, radius, height)
};

struct Navigation
{
    /// The nearest point that can be walked on, if there is one so near.
    static std::optional<glm::vec3> Project(glm::vec3 point, float within = 1);
    /// Where the way bends, from one point to the other or as near to it as one gets.
    static std::vector<glm::vec3> FindPath(glm::vec3 from, glm::vec3 to);
    /// Whether one can walk, fly or look straight on.
    static bool IsClear(glm::vec3 from, glm::vec3 to);
};

}
