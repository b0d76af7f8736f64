#include "app/window/WindowPanel.h"

#include "platform/ui/LayoutElement.h"
#include "platform/ui/Look.h"

namespace ziz {

void WindowPanel::MakeLook()
{
    constexpr Color edge{0.30f, 0.62f, 0.92f, 1};
    Look::GiveBackground(Object(), Look::RoundedBox(), edge);
    auto& inside = Look::AddImage(Object(), "inside", Look::RoundedBox(), Look::Panel);
    inside.Object().Add<LayoutElement>().ignoreLayout = true;
    inside.Object().SetSiblingIndex(0);
    inside.rect.SetOffsets(glm::vec2(4), glm::vec2(-4));
}

}
