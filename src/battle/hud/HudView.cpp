#include "battle/hud/HudView.h"

#include "framework/sound/SoundManagement.h"
#include "platform/ui/RectTransform.h"
#include "platform/world/Camera.h"

namespace ziz::Battle {

glm::vec2 HudView::PointOf(glm::vec3 place) const
{
    auto const* camera = battle ? battle->camera->View() : nullptr;
    if (!camera)
        return {};
    auto const window = camera->Size();
    auto pixel = camera->ToPixel(place);
    bool const isBehind = pixel.z <= 0;
    if (battle->camera->IsThirdPerson() && (isBehind || pixel.x < 0 || pixel.x > window.x))
    {
        constexpr float side = 0.1f;
        pixel.x = window.x * (pixel.x < window.x / 2 ? side : 1 - side);
        if (isBehind)
            pixel.y = window.y - pixel.y;
    }
    auto const& rect = *Object().transform.rect;
    return rect.ToLocal({pixel.x, pixel.y}) - rect.LocalRect().Center();
}

void HudView::Hear(std::string_view sound) const { battle->effects.Sound(Modules::Cue{"se/battle/ui", fmt::format("se_battle_ui_{}", sound)}); }

}
