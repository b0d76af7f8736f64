#include "ui/kit/Stars.h"

#include "platform/content/ContentFile.h"
#include "platform/ui/Image.h"

namespace ziz {

CONTENT_COMPONENT(Stars)

void Stars::Show(int count, bool isGolden)
{
    constexpr float step = 56;
    lit->SetWidth(step * float(count));
    if (std::exchange(areGolden, isGolden) == isGolden)
        return;
    for (auto const& star : lit->Object().GetChildren())
    {
        star->Get<Image>()->SetSprite(Sprite::Load(ContentPath(isGolden ? "icons/star_gold.png" : "icons/star.png")));
        star->Get<Image>()->SetColor(isGolden ? White : ParseColor("lamp").value());
    }
}

}
