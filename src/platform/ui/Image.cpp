#include "platform/ui/Image.h"

namespace platform {

void Image::SetSprite(std::shared_ptr<Sprite const> wanted)
{
    if (Change(sprite, std::move(wanted)))
        rect.MarkLayout();
}

void Image::SetOverrideSprite(std::shared_ptr<Sprite const> wanted)
{
    if (Change(replacement, std::move(wanted)))
        rect.MarkLayout();
}

void Image::SetNativeSize()
{
    if (auto const* shown = Shown())
        rect.SetSize(shown->Size());
}

LayoutSize Image::Measure(int axis) const
{
    auto const* shown = Shown();
    if (!shown)
        return {};
    if (shown->border.IsNone())
        return {.preferred = shown->Size()[axis]};
    return {.preferred = axis == 0 ? shown->border.left + shown->border.right : shown->border.bottom + shown->border.top};
}

/// The largest rectangle of the sprite's shape in the middle of `area`, or the smallest around it.
static Rect Fit(Rect const& area, glm::vec2 picture, bool covers)
{
    if (picture.x <= 0 || picture.y <= 0)
        return area;
    glm::vec2 const share = area.Size() / picture;
    glm::vec2 const size = picture * (covers ? std::max(share.x, share.y) : std::min(share.x, share.y));
    return Rect::At(area.Center() - size * 0.5f, size);
}

void Image::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    auto const* picture = Shown();
    Rect const place = (preserveAspect || covers) && picture ? Fit(area, picture->Size(), covers) : area;
    if (fill == ImageFill::Clockwise || fill == ImageFill::CounterClockwise)
        DrawPie(list, place, shown);
    else if (fill != ImageFill::Whole)
        DrawPart(list, place, shown);
    else if (picture)
        list.Draw(*picture, place, shown);
    else
        list.Fill(place, shown);
}

void Image::DrawPart(DrawList& list, Rect const& area, Color const& shown) const
{
    Rect part{{0, 0}, {1, 1}};
    switch (fill)
    {
    case ImageFill::FromLeft: part.max.x = fillAmount; break;
    case ImageFill::FromRight: part.min.x = 1 - fillAmount; break;
    case ImageFill::FromBottom: part.max.y = fillAmount; break;
    default: part.min.y = 1 - fillAmount; break;
    }

    Rect const place{area.min + area.Size() * part.min, area.min + area.Size() * part.max};
    if (auto const* picture = Shown())
        list.Draw(*picture, part, place, shown);
    else
        list.Fill(place, shown);
}

/// Where a ray from the middle of the unit square leaves it: 0 goes up, 0.25 to the right.
static glm::vec2 EdgePoint(float turn)
{
    float const angle = turn * 2 * std::numbers::pi_v<float>;
    glm::vec2 const ray{std::sin(angle), std::cos(angle)};
    return 0.5f + 0.5f * ray / std::max(std::abs(ray.x), std::abs(ray.y));
}

void Image::DrawPie(DrawList& list, Rect const& area, Color const& shown) const
{
    auto const corner = [&](glm::vec2 point) {
        if (fill == ImageFill::CounterClockwise)
            point.x = 1 - point.x;
        return DrawPoint{.position = area.min + area.Size() * point, .uv = point, .color = shown};
    };

    // The square's corners lie on the way.
    float const stops[] = {0.125f, 0.375f, 0.625f, 0.875f, 1};
    float from = 0;
    for (float const stop : stops)
    {
        float const to = std::min(stop, fillAmount);
        if (to <= from)
            return;
        list.DrawShape(std::array{corner({0.5f, 0.5f}), corner(EdgePoint(from)), corner(EdgePoint(to))}, Shown());
        from = to;
    }
}

void RawImage::SetNativeSize()
{
    if (texture)
        rect.SetSize(glm::vec2(texture->Size()) * part.Size());
}

LayoutSize RawImage::Measure(int axis) const
{
    return texture ? LayoutSize{.preferred = float(texture->Size()[axis]) * part.Size()[axis]} : LayoutSize();
}

/// A film keeps its shape between black bars, unless these would be hardly there.
void RawImage::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    constexpr float smallestBars = 0.04f;
    if (!texture)
        return list.Fill(area, shown);
    Sprite const picture(texture, part);
    Rect place = Fit(area, picture.Size(), false);
    if (glm::vec2 const free = 1.0f - place.Size() / area.Size(); std::max(free.x, free.y) < smallestBars)
        place = area;
    else
        list.Fill(area, {0, 0, 0, shown.a});
    list.Draw(picture, place, shown);
}

}
