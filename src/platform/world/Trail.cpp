#include "platform/world/Trail.h"

#include "platform/Clock.h"
#include "platform/world/render/Sprite3D.h"

namespace platform {

using glm::vec3;

static ListNode<TrailChain> trails;

template <class T>
static T At(std::vector<T> const& values, float share)
{
    float const place = share * float(values.size() - 1);
    size_t const before = size_t(place);
    return glm::mix(values[before], values[std::min(before + 1, values.size() - 1)], place - float(before));
}

void Trail::OnEnable()
{
    trails.PushBack(*this);
    lastTip = Now().to;
}

void Trail::OnDisable()
{
    ListNode<TrailChain>::Unlink();
    way.clear();
    isCutting = false;
}

void Trail::Cut(bool isOn)
{
    if (!isOn || !isCutting)
    {
        way.clear();
        faded = 0;
    }
    isCutting = isOn;
    cutsFor = 0;
}

Trail::Place Trail::Now() const
{
    auto const& transform = Object().transform;
    return {GetClock().time, transform.ToWorld(from), transform.ToWorld(to)};
}

void Trail::OnLateUpdate()
{
    if (isHeld)
    {
        for (auto& past : way)
            past.time += GetClock().delta;
        return;
    }
    auto const now = Now();
    if (startSpeed > 0 || endSpeed > 0)
        CutBySpeed(now);
    if (isCutting)
        Grow(now);
    Shrink();
}

void Trail::CutBySpeed(Place const& now)
{
    constexpr float Calm = 0.2f;     // of each frame's speed counts
    float const way = glm::distance(std::exchange(lastTip, now.to), now.to);
    speed = glm::mix(speed, way / std::max(GetClock().delta, 0.001f), Calm);
    if (isCutting)
        isCutting = speed >= endSpeed;
    else if (startSpeed > 0 && speed >= startSpeed)
        Cut(true);
}

void Trail::Grow(Place const& now)
{
    bool const hasMoved = way.empty() || way.back().to != now.to;
    if (cutsFor >= delay && hasMoved)
        way.push_back(now);
    isCutting = (cutsFor += GetClock().delta) < delay + longest;
}

void Trail::Shrink()
{
    if (fading > 0 && !isCutting && !way.empty())
    {
        faded += GetClock().delta / fading;
        if (faded >= 1)
            way.clear();
        return;
    }
    std::erase_if(way, [&](auto const& place) { return place.time < GetClock().time - seconds; });
    float seen = 0;
    for (size_t i = way.size(); length > 0 && i-- > 1;)
        if ((seen += glm::distance(way[i].to, way[i - 1].to)) > length)
        {
            way.erase(way.begin(), way.begin() + ptrdiff_t(i));
            break;
        }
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
        float const share = float(step) / float(last * Steps);
        auto const low = glm::mix(tip, bend(&Place::from, step), std::sqrt(share) * (widths.empty() ? 1 : At(widths, share)));
        auto const shown = glm::vec4(vec3(colors.empty() ? color : At(colors, share)), 1) * (1 - faded);
        list.air.push_back({(low + tip) / 2.f, float(SpriteShape::Trail), (tip - low) / 2.f, 0, (tip - before) * 0.6f, 0.4f, shown});
    }
}

}
