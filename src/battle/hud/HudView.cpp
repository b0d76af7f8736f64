#include "battle/hud/HudView.h"

#include "framework/sound/SoundManagement.h"
#include "platform/content/Template.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/UiInput.h"
#include "platform/world/Camera.h"

namespace ziz::Battle {

glm::vec2 HudView::PointOf(glm::vec3 place) const
{
    auto const* camera = battle ? battle->camera->View() : nullptr;
    if (!camera)
        return {};
    auto const window = camera->Size();
    auto pixel = camera->ToPixel(place);
    bool const isBehind = pixel.z <= 0, isAside = pixel.x < 0 || pixel.x > window.x;
    if (isBehind)        // a camera sees it turned round
        pixel = glm::vec3(window, 0) - pixel;
    if (isBehind || (isAside && battle->camera->IsThirdPerson()))
    {
        constexpr float side = 0.1f;
        pixel.x = window.x * (pixel.x < window.x / 2 ? side : 1 - side);
    }
    auto const& rect = *Object().transform.rect;
    return rect.ToLocal({pixel.x, pixel.y}) - rect.LocalRect().Center();
}

glm::vec2 HudView::PointOf(glm::vec3 place, float room) const
{
    auto point = PointOf(place);
    if (float const top = Object().transform.rect->LocalRect().max.y; point.y < top)
        point.y = std::min(point.y, top - room);
    return point;
}

void HudView::Hear(std::string_view sound) const { battle->effects.Sound(Modules::Cue{"se/battle/ui", fmt::format("se_battle_ui_{}", sound)}); }

void ShowHud(BattleContext& battle, SceneObject& parent)
{
    auto const views = LoadTemplate("battle/Hud", parent).GetAllInChildren<HudView>(true);
    battle.hud = std::make_shared<BattleHud>();
    battle.input.isOverHud = [](glm::vec2 pixel) { return !UiInput::Get().HitsAt(pixel).empty(); };
    for (auto* view : views)
    {
        view->Attach(battle);
        battle.hud->Add(*view);
    }
    for (auto* view : views)
        view->Show();
}

}
