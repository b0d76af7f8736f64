#include "platform/world/Collider.h"

#include "platform/Frame.h"

namespace platform {

/// All that are on, in the order in which they came.
struct ColliderSet
{
    static std::vector<Collider*>& All()
    {
        static auto& all = *new std::vector<Collider*>;
        return all;
    }

    static bool Passes(Collider const& collider, ColliderFilter const& filter)
    {
        auto const& object = collider.Object();
        return (!collider.isTrigger || filter.withTriggers) && filter.layers.Has(object.layer)
            && (filter.tag.empty() || object.tag == filter.tag);
    }

    /// Callbacks may switch colliders: the lists are settled first.
    static void UpdateTriggers()
    {
        struct Change { Ref<SceneObject> trigger, other; bool enters; };
        std::vector<Change> changes;
        for (auto* trigger : All())
        {
            if (!trigger->isTrigger)
                continue;
            auto const place = trigger->Object().transform.WorldMatrix();
            std::vector<Collider::Contact> now;
            for (auto* other : All())
                if (Passes(*other, {.tag = trigger->targetTag}) && &other->Object() != &trigger->Object() && other->Touches(trigger->region, place))
                    now.push_back({other, other->turn});
            for (auto const& old : trigger->touched)
                if (old.IsOn() && !std::ranges::count(now, old))
                    changes.push_back({trigger->Object(), old.collider->Object(), false});
            for (auto const& contact : now)
                if (!std::ranges::count(trigger->touched, contact))
                    changes.push_back({trigger->Object(), contact.collider->Object(), true});
            trigger->touched = std::move(now);
        }
        for (auto const& [trigger, other, enters] : changes)
        {
            if (trigger && other)
                Hooks::Trigger(*trigger, *other, enters);
            if (trigger && other)
                Hooks::Trigger(*other, *trigger, enters);
        }
    }
};

void Collider::OnEnable()
{
    static auto const steps = GetFrame().onFixedStep.Subscribe([] { UpdateTriggers(); });
    static uint32_t turns = 0;
    turn = ++turns;
    ColliderSet::All().push_back(this);
}

void Collider::OnDisable()
{
    std::erase(ColliderSet::All(), this);
    touched.clear();
}

bool Collider::Contact::IsOn() const
{
    return collider && collider->IsActiveAndEnabled() && collider->turn == turn;
}

bool Collider::Touches(Region const& other, glm::mat4 const& place) const
{
    return AreTouching(region, Object().transform.WorldMatrix(), other, place);
}

glm::vec3 Collider::ClosestPoint(glm::vec3 point) const
{
    return NearestPoint(region, Object().transform.WorldMatrix(), point);
}

std::vector<SceneObject*> Collider::Touched() const
{
    std::vector<SceneObject*> objects;
    for (auto const& contact : touched)
        if (contact.IsOn())
            objects.push_back(&contact.collider->Object());
    return objects;
}

std::vector<SceneObject*> FindTouched(Region const& region, glm::mat4 const& place, ColliderFilter const& filter)
{
    std::vector<std::pair<float, SceneObject*>> found;
    for (auto const* collider : ColliderSet::All())
        if (ColliderSet::Passes(*collider, filter) && collider->Touches(region, place))
            found.emplace_back(glm::distance(glm::vec3(place[3]), collider->Object().transform.Position()), &collider->Object());
    std::ranges::stable_sort(found, {}, &std::pair<float, SceneObject*>::first);

    std::vector<SceneObject*> objects;
    for (auto const& [distance, object] : found)
        if (!std::ranges::count(objects, object))
            objects.push_back(object);
    return objects;
}

std::optional<RayHit> CastRay(glm::vec3 from, glm::vec3 way, float distance, ColliderFilter const& filter)
{
    way = glm::normalize(way);
    std::optional<RayHit> first;
    for (auto const* collider : ColliderSet::All())
    {
        if (!ColliderSet::Passes(*collider, filter))
            continue;
        auto const hit = RayDistance(collider->region, collider->Object().transform.WorldMatrix(), from, way);
        if (hit && *hit <= distance && (!first || *hit < first->distance))
            first = {&collider->Object(), from + way * *hit, *hit};
    }
    return first;
}

void UpdateTriggers()
{
    ColliderSet::UpdateTriggers();
}

}
