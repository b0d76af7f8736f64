#include "app/cover/LoadingIcon.h"

#include "app/CanvasOrder.h"
#include "platform/Clock.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Look.h"

#include <glm/gtc/quaternion.hpp>

namespace ziz {

namespace {

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

/// Dots in a circle, each paler than the next.
class TurningDots : public Component
{
    static constexpr int count = 8;

    void OnWake() override
    {
        constexpr float radius = 42, size = 20;
        for (int i = 0; i < count; ++i)
        {
            auto& dot = Object().AddChild("dot").Add<Image>();
            dot.SetSprite(Look::Disc());
            dot.SetColor({0.85f, 0.93f, 1, float(i + 1) / count});
            dot.SetTouchable(false);
            dot.rect.SetSize(glm::vec2(size));
            float const angle = -fullTurn * float(i) / count;
            dot.rect.SetAnchoredPosition(radius * glm::vec2(std::cos(angle), std::sin(angle)));
        }
    }

    void OnUpdate() override
    {
        auto const turn = std::floor(float(std::fmod(GetClock().unscaledTime, 1.0)) * count) / count;
        Object().transform.localRotation = glm::angleAxis(-fullTurn * turn, glm::vec3(0, 0, 1));
    }
};

}

void LoadingIconManager::OnCreate()
{
    auto& canvas = SceneTree::Persistent().Add("Loading icon").Add<Canvas>();
    canvas.sortingOrder = CanvasOrder::LoadingIcon;
    icon = canvas.Object();
    auto& dots = icon->AddChild("icon").Add<RectTransform>();
    dots.SetAnchors({1, 0});
    dots.SetAnchoredPosition({-110, 100});
    dots.Object().Add<TurningDots>();
    icon->SetActive(false);
}

void LoadingIconManager::Change(int by)
{
    holders += by;
    icon->SetActive(holders > 0);
}

void LoadingIconManager::ForceHide()
{
    ++generation;
    Change(-holders);
}

LoadingIconScope::LoadingIconScope() : generation(LoadingIconManager::Instance().generation)
{
    LoadingIconManager::Instance().Change(1);
}

LoadingIconScope::~LoadingIconScope()
{
    if (LoadingIconManager::Exists() && LoadingIconManager::Instance().generation == generation)
        LoadingIconManager::Instance().Change(-1);
}

}
