#include "app/cover/TipsView.h"

#include "framework/assets/ExternalResources.h"
#include "utility/Random.h"

namespace ziz {

static std::string PathOf(Master::TipsRecord const& tip) { return fmt::format("Contents/Tips/{}.png", tip.spriteName); }

void TipsView::DrawNext()
{
    using namespace Master;
    next.reset();
    if (!TipsMaster::IsExist())
        return;
    auto const shown = TipsMaster::Where([](TipsRecord const& tip) { return tip.enable && tip.type != TipsType::StageSelectOnly; });
    if (auto const* drawn = WeightSample(shown, &TipsRecord::weight))
        next = *drawn;
}

Task<> TipsView::LoadNext()
{
    if (next)
        co_return;  // it still waits to be shown
    DrawNext();
    if (next && ExternalResources::ExistAsset(PathOf(*next)))
        nextPicture = co_await ExternalResources::LoadAsset<Sprite>(PathOf(*next));
}

bool TipsView::ShowNext()
{
    if (!next)
        DrawNext();
    if (!next)
        return false;

    picture->SetActive(ExternalResources::ExistAsset(PathOf(*next)));
    if (picture->Object().IsActiveSelf())
        ExternalResources::Show(picture, PathOf(*next)).Forget();
    text->SetText(next->text);
    text->SetActive(next->type != TipsType::SpriteOnly);
    next.reset();
    SetActive(true);
    return true;
}

}
