#include "platform/world/Collider.h"

#include "platform/Frame.h"

namespace platform {

using glm::mat4;
using glm::vec3;

namespace {

bool AreNear(vec3 one, float reach, vec3 other, float otherReach)
{
    auto const way = one - other;
    auto const far = reach + otherReach;
    return glm::dot(way, way) <= far * far;
}

/// Where the parents of colliders are. Their places are worked out once for each question.
class Parents
{
public:
    struct Parent
    {
        SceneObject const* object;
        mat4 place;
        uint32_t version;        ///< another one whenever it has moved
        uint32_t question;       ///< in which it was looked at last

        vec3 ToWorld(vec3 point) const { return object ? vec3(place * glm::vec4(point, 1)) : point; }
    };

    void Begin()
    {
        ++question;
        last = nullptr;
        if (all.size() > 256)
            all.clear();
    }

    Parent const& Find(SceneObject const* object)
    {
        if (last && last->object == object)
            return *last;
        auto found = std::ranges::find(all, object, &Parent::object);
        if (found == all.end())
            found = all.insert(all.end(), {object, mat4(0), 0, 0});
        last = &*found;
        if (std::exchange(found->question, question) == question)
            return *found;
        auto const place = object ? object->transform.WorldMatrix() : mat4(1);
        if (found->version == 0 || place != found->place)
        {
            found->place = place;
            found->version = ++versions;
        }
        return *found;
    }

private:
    std::vector<Parent> all;
    Parent const* last = nullptr;
    uint32_t question = 0, versions = 0;
};

}

/// All that are on, in the order in which they came, with where they are.
class ColliderSet
{
public:
    /// All that it takes to leave out what is far away. Most are.
    struct Sketch
    {
        SceneObject const* object;
        uint32_t parent = 0;
        float around = HUGE_VALF;        ///< how far it reaches from its object at most; not known before the next fixed step
    };

    struct Entry
    {
        Collider* collider;
        SceneObject const* object;
        // As it was when the rest was worked out
        vec3 position;
        glm::quat rotation;
        vec3 scale;
        Region region;
        uint32_t parent = 0;

        mat4 place;
        vec3 middle;
        float reach = 0;
    };

    static ColliderSet& Get()
    {
        static auto& set = *new ColliderSet;
        return set;
    }

    void Add(Collider& collider)
    {
        sketches.push_back({&collider.Object()});
        entries.push_back({.collider = &collider, .object = &collider.Object()});
    }

    void Remove(Collider const& collider)
    {
        auto const at = std::ranges::find(entries, &collider, &Entry::collider) - entries.begin();
        sketches.erase(sketches.begin() + at);
        entries.erase(entries.begin() + at);
    }

    /// Calls `visit` with each that passes, where it is now. `isNear` may leave out what lies around a point.
    template <class IsNear, class Visit>
    void ForEach(ColliderFilter const& filter, IsNear isNear, Visit visit)
    {
        parents.Begin();
        for (size_t i = 0; i < sketches.size(); ++i)
        {
            auto const& sketch = sketches[i];
            auto const& transform = sketch.object->transform;
            auto const& parent = parents.Find(sketch.object->Parent());
            if (sketch.parent == parent.version && !transform.model && !isNear(parent.ToWorld(transform.localPosition), sketch.around))
                continue;
            auto& entry = entries[i];
            if (!Passes(entry, filter))
                continue;
            Refresh(entry, parent);
            visit(entry);
        }
    }

    void UpdateTriggers();

private:
    static bool Passes(Entry const& entry, ColliderFilter const& filter)
    {
        return (!entry.collider->isTrigger || filter.withTriggers) && filter.layers.Has(entry.object->layer)
            && (filter.tag.empty() || entry.object->tag == filter.tag);
    }

    static void Refresh(Entry& entry, Parents::Parent const& parent)
    {
        auto const& transform = entry.object->transform;
        bool const isStill = !transform.model && entry.parent == parent.version && transform.localPosition == entry.position
                          && transform.localRotation == entry.rotation && transform.localScale == entry.scale && entry.collider->region == entry.region;
        if (isStill)
            return;
        entry.position = transform.localPosition;
        entry.rotation = transform.localRotation;
        entry.scale = transform.localScale;
        entry.region = entry.collider->region;
        entry.parent = parent.version;
        entry.place = transform.model ? transform.WorldMatrix() : parent.place * transform.LocalMatrix();
        PlacedRegion const placed(entry.region, entry.place);
        entry.middle = placed.middle;
        entry.reach = placed.reach;
    }

    std::vector<Sketch> sketches;
    std::vector<Entry> entries;
    Parents parents;
};

/// Callbacks may switch colliders: the lists are settled first.
void ColliderSet::UpdateTriggers()
{
    struct Change
    {
        Ref<SceneObject> trigger, other;
        bool enters;
    };
    std::vector<Change> changes;
    std::vector<Entry const*> triggers, others;
    ForEach({.withTriggers = true}, [](vec3, float) { return true; }, [&](Entry const& entry) {
        (entry.collider->isTrigger ? triggers : others).push_back(&entry);
        sketches[size_t(&entry - entries.data())] = {entry.object, entry.parent, glm::distance(entry.middle, vec3(entry.place[3])) + entry.reach};
    });
    for (auto const* entry : triggers)
    {
        auto& trigger = *entry->collider;
        PlacedRegion const placed(entry->region, entry->place);
        std::vector<Collider::Contact> now;
        for (auto const* other : others)
            if (AreNear(entry->middle, entry->reach, other->middle, other->reach) && other->object != entry->object
                && (trigger.targetTag.empty() || other->object->tag == trigger.targetTag) && placed.Touches(other->region, other->place))
                now.push_back({other->collider, other->collider->turn});
        for (auto const& old : trigger.touched)
            if (old.IsOn() && !std::ranges::count(now, old))
                changes.push_back({trigger.Object(), old.collider->Object(), false});
        for (auto const& contact : now)
            if (!std::ranges::count(trigger.touched, contact))
                changes.push_back({trigger.Object(), contact.collider->Object(), true});
        trigger.touched = std::move(now);
    }
    for (auto const& [trigger, other, enters] : changes)
    {
        if (trigger && other)
            Hooks::Trigger(*trigger, *other, enters);
        if (trigger && other)
            Hooks::Trigger(*other, *trigger, enters);
    }
}

void Collider::OnEnable()
{
    static auto const steps = GetFrame().onFixedStep.Subscribe([] { UpdateTriggers(); });
    static uint32_t turns = 0;
    turn = ++turns;
    ColliderSet::Get().Add(*this);
}

void Collider::OnDisable()
{
    ColliderSet::Get().Remove(*this);
    touched.clear();
}

bool Collider::Contact::IsOn() const
{
    return collider && collider->IsActiveAndEnabled() && collider->turn == turn;
}

std::vector<SceneObject*> FindTouched(Region const& region, mat4 const& place, ColliderFilter const& filter)
{
    using Found = std::pair<float, SceneObject*>;
    PlacedRegion const placed(region, place);
    std::vector<Found> found;
    auto const isNear = [&](vec3 point, float around) { return AreNear(placed.middle, placed.reach, point, around); };
    ColliderSet::Get().ForEach(filter, isNear, [&](auto const& entry) {
        if (!AreNear(placed.middle, placed.reach, entry.middle, entry.reach) || !placed.Touches(entry.region, entry.place))
            return;
        auto* object = &entry.collider->Object();
        if (!std::ranges::count(found, object, &Found::second))
            found.emplace_back(glm::distance(vec3(place[3]), vec3(entry.place[3])), object);
    });
    std::ranges::stable_sort(found, {}, &Found::first);

    std::vector<SceneObject*> objects(found.size());
    std::ranges::transform(found, objects.begin(), &Found::second);
    return objects;
}

std::optional<RayHit> CastRay(vec3 from, vec3 way, float distance, ColliderFilter const& filter)
{
    way = glm::normalize(way);
    std::optional<RayHit> first;
    auto const isNear = [&](vec3 point, float around) {
        return AreNear(from + way * std::clamp(glm::dot(point - from, way), 0.f, distance), 0, point, around);
    };
    ColliderSet::Get().ForEach(filter, isNear, [&](auto const& entry) {
        if (!isNear(entry.middle, entry.reach))
            return;
        auto const hit = RayDistance(entry.region, entry.place, from, way);
        if (hit && *hit <= distance && (!first || *hit < first->distance))
            first = {&entry.collider->Object(), from + way * *hit, *hit};
    });
    return first;
}

void UpdateTriggers()
{
    ColliderSet::Get().UpdateTriggers();
}

}
