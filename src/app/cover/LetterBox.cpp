#include "app/cover/LetterBox.h"

#include "app/CanvasOrder.h"
#include "platform/Frame.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"

namespace ziz {

namespace {

/// Two of them cover what the canvases leave free: above and below, or left and right. The third is the status bar's.
class Bars : public Component
{
    void OnWake() override
    {
        for (auto& bar : bars)
        {
            bar = Object().AddChild("bar").Add<Image>();
            bar->SetColor(Black);
        }
    }

    void OnLateUpdate() override
    {
        glm::vec2 const window = GetFrame().size;
        auto const free = window - Canvas::PlaceIn(window).Size();
        auto const share = free / window / 2.0f;
        bool isAtSides = share.x > share.y;
        glm::vec2 const inner = isAtSides ? glm::vec2(share.x, 1) : glm::vec2(1, share.y);
        bars[0]->rect.SetAnchors({0, 0}, inner);
        bars[1]->rect.SetAnchors(1.0f - inner, {1, 1});
        for (auto& bar : bars)
            bar->rect.SetOffsets({0, 0}, {0, 0});
        float const top = isAtSides ? 1 : 1 - share.y;
        bars[2]->rect.SetAnchors({0, top}, {1, top});
        bars[2]->rect.SetOffsets({0, -LetterBox::Instance().statusBarHeight}, {0, 0});
    }

    Ref<Image> bars[3];
};

}

void LetterBox::OnCreate()
{
    auto& canvas = SceneTree::Persistent().Add("Letter box").Add<Canvas>();
    canvas.sortingOrder = CanvasOrder::LetterBox;
    canvas.fillsWindow = true;
    bars = canvas.Object();
    Show(true);
    bars->Add<Bars>();
}

void LetterBox::Show(bool isShown)
{
    constexpr Canvas::Shapes shapes{.narrowest = 4 / 3.0f, .widest = 2.4f};
    Canvas::shapes = isShown ? std::optional(shapes) : std::nullopt;
    bars->SetActive(isShown);
}

}
