#include "scenes/gacha/DrawConfirmWindow.h"

#include "data/guide/GachaPrice.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "scenes/gacha/Draw.h"

namespace ziz {

CONTENT_COMPONENT(DrawConfirmWindow)

static std::string NoteOn(data::rt::ItemContainer const& unit)
{
    auto const& status = RuntimeData::Instance()->userStatus;
    return unit.itemType == ItemContainerType::Dia ? fmt::format("無償 {}\n有償 {}", status->diaFree, status->diaPaid) : "";
}

void DrawConfirmWindow::Prepare(std::shared_ptr<data::rt::Gacha> gacha, int count)
{
    auto const cost = data::rt::PriceOf(*gacha, count);
    bool const isZur = gacha->master.gachaItemType == GachaItemType::ZurGacha;
    title->SetText(isZur ? "開発しますか？" : fmt::format("{}回 召集しますか？", count));
    yes->SetText(isZur ? "開発する" : "召集する");
    gachaName->SetText(gacha->master.title);
    promise->SetText(PromiseOf(gacha->master, count));
    ExternalResources::Show(picture, "Contents/Gacha/" + gacha->gachaImage()).Forget();

    bill->SetActive(cost.cost > 0);
    free->SetActive(cost.cost == 0);
    price->SetActive(cost.cost > 0);
    if (cost.cost == 0)
        return;
    ExternalResources::Show(paymentIcon, PicturePaths::Icon(cost.unit)).Forget();
    payment->SetText(cost.unit.itemType == ItemContainerType::Dia ? "インゴット" : cost.unit.Name());
    paymentNote->SetText(NoteOn(cost.unit));
    hasAmount->SetText(fmt::to_string(cost.held));
    leftAmount->SetText(fmt::to_string(cost.held - cost.cost));
    price->Show(cost.unit);
}

}
