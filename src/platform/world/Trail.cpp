#include "platform/world/Trail.h"

#include "platform/Clock.h"
#include "platform/world/render/Sprite3D.h"

namespace platform {

using glm::vec3;

static ListNode<TrailChain> trails;

void Trail::OnEnable()
{
    trails.PushBack(*this);
}

void Trail::OnDisable()
{
    ListNode<TrailChain>::Unlink();
    way.clear();
}

void Trail::Cut(bool isOn)
{
    if (isOn && !isCutting)
        way.clear();
    isCutting = isOn;
    cutsFor = 0;
}

void Trail::OnLateUpdate()
{
    constexpr float Longest = 2.5f;
    auto const now = GetClock().time;
    auto const& transform = Object().transform;
    if (Place const place{now, transform.ToWorld(from), transform.ToWorld(to)}; isCutting && (way.empty() || way.back().to != place.to))
    {
        way.push_back(place);
        isCutting = (cutsFor += GetClock().delta) < Longest;
    }
    else if (isCutting)
        for (auto& past : way)
            past.time += GetClock().delta;
    std::erase_if(way, [&](auto const& place) { return place.time < now - seconds; });
}

void Trail::ShowAll(SpriteList& list, LayerMask layers)
{
    ForEachNode(trails, [&](auto& node) {
        auto const& trail = static_cast<Trail&>(node);
        if (layers.Has(trail.Object().layer))
            trail.Show(list);
    });
}

/// Bends between the places, and narrows towards the tip with its age.
void Trail::Show(SpriteList& list) const
{
    constexpr int Steps = 8;
    int const last = int(way.size()) - 1;
    auto const bend = [&](vec3 Place::* point, int step) {
        auto const at = [&](int offset) { return way[size_t(std::clamp(step / Steps + offset, 0, last))].*point; };
        auto const t = float(step % Steps) / Steps;
        auto const a = at(-1), b = at(0), c = at(1), d = at(2);
        return 0.5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t + (3.f * b - a - 3.f * c + d) * t * t * t);
    };
    for (int step = 1; step <= last * Steps; ++step)
    {
        auto const tip = bend(&Place::to, step), before = bend(&Place::to, step - 1);
        auto const low = glm::mix(tip, bend(&Place::from, step), std::sqrt(float(step) / float(last * Steps)));
        list.air.push_back({(low + tip) / 2.f, float(SpriteShape::Trail), (tip - low) / 2.f, 0, (tip - before) * 0.6f, 0.4f, glm::vec4(vec3(color), 1)});
    }
}

}
