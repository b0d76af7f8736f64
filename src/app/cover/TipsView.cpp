#include "app/cover/TipsView.h"

#include "framework/assets/ExternalResources.h"
#include "master/text/Banner.h"
#include "utility/Random.h"

namespace ziz {

bool TipsView::ShowNext()
{
    using namespace Master;
    if (!TipsMaster::IsExist())
        return false;
    auto shown = TipsMaster::Where([](TipsRecord const& tip) { return tip.enable && tip.type != TipsType::StageSelectOnly; });
    auto const* drawn = WeightSample(shown, &TipsRecord::weight);
    if (!drawn)
        return false;

    auto const path = fmt::format("Contents/Tips/{}.png", drawn->spriteName);
    picture->SetActive(ExternalResources::ExistAsset(path));
    if (picture->Object().IsActiveSelf())
        ExternalResources::Show(picture, path).Forget();
    text->SetText(drawn->text);
    text->SetActive(drawn->type != TipsType::SpriteOnly);
    SetActive(true);
    return true;
}

}
