#include "framework/effect/UIParticleSystem.h"

#include "platform/content/ContentFile.h"
#include "platform/graphics/Sprite.h"
#include "platform/world/Effect.h"

#include <glm/ext/matrix_transform.hpp>

namespace Modules {

CONTENT_COMPONENT(UIParticleSystem)

/// Among the parts, by the name of its shape: `parts/star.png`. It points to the right. A disc that is open is a ripple.
Sprite const& UIParticleSystem::PictureOf(Sprite3D const& piece)
{
    auto const shape = SpriteShape(int(piece.shape));
    std::string name(shape == SpriteShape::Disc && piece.open > 0 ? "ripple" : ToString(shape));
    name[0] = char(std::tolower(name[0]));
    auto& picture = pictures[name];
    if (!picture)
        picture = Sprite::Load(ContentPath(fmt::format("parts/{}.png", name)));
    return *picture;
}

void UIParticleSystem::Draw(DrawList& list, Rect const& area, Color const& shown)
{
    constexpr float farAway = 1e6f, aboveGround = 1e4f;      // where pieces would come to rest
    auto* effect = Object().Get<Effect>();
    if (!effect)
        return;
    glm::vec3 const middle(area.Center(), 0), lift(0, aboveGround, 0);
    SpriteList pieces;
    effect->Show(pieces, glm::scale(glm::translate(glm::mat4(1), lift), glm::vec3(unit)), lift - glm::vec3(0, 0, farAway));

    for (auto const& piece : pieces.air)
    {
        bool const isLight = piece.color.a <= 0;
        auto color = isLight ? Color(glm::vec3(piece.color), 1) : Color(glm::vec3(piece.color) / piece.color.a, piece.color.a);
        glm::vec2 const at = middle + piece.position - lift, along = piece.along, across = piece.across;
        color *= shown;
        DrawPoint const corners[] = {{at - along - across, {0, 0}, color}, {at + along - across, {1, 0}, color},
                                     {at + along + across, {1, 1}, color}, {at - along + across, {0, 1}, color}};
        list.SetGlowing(isLight);
        list.DrawShape(corners, &PictureOf(piece));
    }
}

}
