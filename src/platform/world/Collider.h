// What can be found and touched, and the questions about it. Nothing here moves anything.
#pragma once

#include "platform/SceneObject.h"
#include "platform/world/Layers.h"
#include "platform/world/Region.h"

namespace platform {

class Collider : public Component
{
public:
    Region region;               ///< in the object's own space
    /// Tells components of its own object and of what it touches by OnTriggerEnter and OnTriggerExit, once for each
    /// pair, at fixed steps. Switching either off and on begins anew. Questions don't find it unless they ask for it.
    bool isTrigger = false;
    /// Whom a trigger notices: everything, or only what has this tag.
    std::string targetTag;

private:
    friend class ColliderSet;

    void OnEnable() override;
    void OnDisable() override;

    struct Contact
    {
        Ref<Collider> collider;
        uint32_t turn;

        /// Neither off nor switched on anew since.
        bool IsOn() const;
        bool operator==(Contact const&) const = default;
    };

    uint32_t turn = 0;               ///< new each time it is switched on
    std::vector<Contact> touched;

    FIELDS(Collider, region, isTrigger, targetTag)
};

struct ColliderFilter
{
    std::string_view tag = {};       ///< none takes all
    LayerMask layers = {};
    bool withTriggers = false;
};

/// What lies in a region now, nearest to its place first. Good until an object ends.
std::vector<SceneObject*> FindTouched(Region const& region, glm::mat4 const& place, ColliderFilter const& filter = {});

struct RayHit
{
    SceneObject* object;
    glm::vec3 point;
    float distance;
};

/// The first thing that a ray meets. `way` need not have the length 1.
std::optional<RayHit> CastRay(glm::vec3 from, glm::vec3 way, float distance, ColliderFilter const& filter = {});

/// Looks now, instead of at the next fixed step, who has entered or left a trigger.
void UpdateTriggers();

}
