#include "app/cover/TipsView.h"

#include "master/text/Banner.h"
#include "utility/Random.h"

namespace ziz {

bool TipsView::ShowNext()
{
    using namespace Master;
    if (!TipsMaster::IsExist())
        return false;
    auto readable = TipsMaster::Where([](TipsRecord const& tip) {
        return tip.enable && tip.type != TipsType::StageSelectOnly && !tip.text.empty();
    });
    auto const* drawn = WeightSample(readable, &TipsRecord::weight);
    if (!drawn)
        return false;
    text->SetText(drawn->text);
    SetActive(true);
    return true;
}

}
