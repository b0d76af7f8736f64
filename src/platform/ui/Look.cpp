#include "platform/ui/Look.h"

#include <glm/geometric.hpp>

namespace platform::Look {

namespace {

/// How far a point is outside a shape, below 0 inside; the picture goes from -1 to 1 on both axes, y upward.
using Distance = float (*)(glm::vec2 point);

std::shared_ptr<Sprite const> Paint(int size, float border, Distance distance)
{
    Bitmap picture({size, size});
    float const pixel = 2.0f / float(size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
        {
            glm::vec2 const point{(float(x) + 0.5f) * pixel - 1, 1 - (float(y) + 0.5f) * pixel};
            float const cover = std::clamp(0.5f - distance(point) / pixel, 0.0f, 1.0f);
            uint8_t const color[] = {255, 255, 255, uint8_t(cover * 255)};
            std::memcpy(picture.At(x, y), color, 4);
        }
    return std::make_shared<Sprite const>(std::make_shared<Texture>(std::move(picture)), Border{border, border, border, border});
}

float ToRoundedBox(glm::vec2 point, float radius)
{
    return glm::length(glm::max(glm::abs(point) - (1 - radius), glm::vec2(0))) - radius;
}

float ToLine(glm::vec2 point, glm::vec2 from, glm::vec2 to)
{
    glm::vec2 const way = to - from;
    float const share = std::clamp(glm::dot(point - from, way) / glm::dot(way, way), 0.0f, 1.0f);
    return glm::length(point - from - way * share);
}

}

std::shared_ptr<Sprite const> const& RoundedBox()
{
    static auto const sprite = Paint(40, 18, [](glm::vec2 point) { return ToRoundedBox(point, 0.8f); });
    return sprite;
}

std::shared_ptr<Sprite const> const& RoundedLine()
{
    static auto const sprite = Paint(20, 9, [](glm::vec2 point) { return ToRoundedBox(point, 0.9f); });
    return sprite;
}

std::shared_ptr<Sprite const> const& Disc()
{
    static auto const sprite = Paint(64, 0, [](glm::vec2 point) { return glm::length(point) - 1; });
    return sprite;
}

std::shared_ptr<Sprite const> const& CheckMark()
{
    static auto const sprite = Paint(64, 0, [](glm::vec2 point) {
        constexpr glm::vec2 Start{-0.6f, 0}, Corner{-0.15f, -0.5f}, End{0.65f, 0.5f};
        return std::min(ToLine(point, Start, Corner), ToLine(point, Corner, End)) - 0.13f;
    });
    return sprite;
}

std::shared_ptr<Sprite const> const& DownArrow()
{
    static auto const sprite = Paint(64, 0, [](glm::vec2 point) {
        constexpr glm::vec2 Tip{0, -0.35f};
        return std::min(ToLine(point, {-0.6f, 0.3f}, Tip), ToLine(point, {0.6f, 0.3f}, Tip)) - 0.13f;
    });
    return sprite;
}

RectTransform& AddFilling(SceneObject& parent, std::string name)
{
    auto& rect = parent.AddChild(std::move(name)).Add<RectTransform>();
    rect.FillParent();
    return rect;
}

Image& AddImage(SceneObject& parent, std::string name, std::shared_ptr<Sprite const> const& sprite, Color const& color)
{
    auto& image = AddFilling(parent, std::move(name)).Object().Add<Image>();
    image.SetSprite(sprite);
    image.SetColor(color);
    return image;
}

Text& AddLabel(SceneObject& parent, std::string text)
{
    auto& label = AddFilling(parent, "Label").Object().Add<Text>();
    label.rect.SetOffsets({16, 4}, {-16, -4});
    label.SetStyle({.size = 40, .align = TextAlign::Center, .vertical = TextVertical::Middle, .overflow = TextOverflow::Shrink});
    label.SetText(std::move(text));
    return label;
}

void GiveBackground(SceneObject& object, std::shared_ptr<Sprite const> const& sprite, Color const& color)
{
    if (object.Get<Graphic>())
        return;
    auto& image = object.Add<Image>();
    image.SetSprite(sprite);
    image.SetColor(color);
}

}
