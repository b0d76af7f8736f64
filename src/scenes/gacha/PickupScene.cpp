#include "scenes/gacha/PickupScene.h"

#include "data/runtime/RuntimeData.h"
#include "master/LimitStages.h"

namespace ziz {

CONTENT_COMPONENT(PickupView)

void PickupView::Open(data::rt::Gacha const& gacha)
{
    profile = LoadTemplate<PilotProfile>("profile/Pilot", *page);
    profile->header->SetTitle("注目の操縦士");
    auto const chances = gacha.GetPickupProbabilities();
    pilots->Open(chances.size(), 0, [this, chances](size_t place) { Show(chances[place]); });
}

void PickupView::Show(data::user::GachaProbability const& chance)
{
    profile->Show(Master::OrDefault(Master::CharacterMaster::GetById(chance.characterId, Master::LastLimitStage)), true);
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
