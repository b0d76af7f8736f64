#include "scenes/gacha/PickupScene.h"

#include "data/runtime/RuntimeData.h"
#include "master/LimitStages.h"

namespace ziz {

CONTENT_COMPONENT(PickupView)

void PickupView::Open(data::rt::Gacha const& gacha)
{
    chances = gacha.GetPickupProbabilities();
    profile = LoadTemplate<PilotProfile>("profile/Pilot", *page);
    profile->header->SetTitle("注目の操縦士");
    previousButton->onClick.Subscribe(*this, [this] { Step(-1); });
    nextButton->onClick.Subscribe(*this, [this] { Step(1); });
    previousButton->SetActive(chances.size() > 1);
    nextButton->SetActive(chances.size() > 1);
    Step(0);
}

void PickupView::Step(int by)
{
    if (chances.empty())
        return;
    shown = (shown + chances.size() + size_t(by)) % chances.size();
    auto const& chance = chances[shown];
    profile->Show(Master::OrDefault(Master::CharacterMaster::GetById(chance.characterId, Master::LastLimitStage)));
    rate->SetText(fmt::format("提供割合 {:.2f}%", chance.probability));
}

Task<> GachaPickupCharacterScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    auto& view = LoadTemplate<PickupView>("gacha/Pickup", Object());
    if (auto const gacha = RuntimeData::Instance()->gachaData.getGacha(Argument().gachaId))
        view.Open(*gacha);
    co_return;
}

}
