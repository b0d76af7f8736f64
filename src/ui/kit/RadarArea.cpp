#include "ui/kit/RadarArea.h"

#include <glm/geometric.hpp>

namespace ziz {

CONTENT_COMPONENT(RadarArea)

void RadarArea::SetValues(std::vector<float> wanted)
{
    before = std::exchange(values, std::move(wanted));
    Grow();
}

void RadarArea::GrowAgain()
{
    before.clear();
    Grow();
}

void RadarArea::Grow()
{
    constexpr float seconds = 0.8f;
    before.resize(values.size());
    growing.Stop();
    growing = TweenValue(*this, 0, 1, seconds, [this](float now) { share = now; }, {.ease = Ease::OutCubic, .unscaled = true});
}

/// Triangles around the middle, and a line along their outer sides.
void RadarArea::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    constexpr float edge = 0.95f, fillAlpha = 0.44f;
    auto const middle = area.Center();
    auto const radius = std::min(area.Size().x, area.Size().y) / 2 * edge;
    auto const inside = shown * Color(1, 1, 1, fillAlpha);
    auto const cornerAt = [&](size_t i) {
        auto const angle = 2 * std::numbers::pi_v<float> * float(i) / float(values.size());
        auto const value = glm::mix(before[i % values.size()], values[i % values.size()], share);
        return middle + radius * std::clamp(value, 0.0f, 1.0f) * glm::vec2(std::sin(angle), std::cos(angle));
    };
    for (size_t i = 0; i < values.size(); ++i)
    {
        auto const from = cornerAt(i), to = cornerAt(i + 1), way = to - from;
        DrawPoint const wedge[] = {{middle, {}, inside}, {from, {}, inside}, {to, {}, inside}};
        list.DrawShape(wedge);
        if (glm::length(way) < 1)
            continue;
        auto const along = glm::normalize(way) * lineWidth / 2.0f;
        glm::vec2 const across{-along.y, along.x};
        DrawPoint const line[] = {{from - along - across, {}, shown}, {to + along - across, {}, shown},
                                  {to + along + across, {}, shown}, {from - along + across, {}, shown}};
        list.DrawShape(line);
    }
}

}
