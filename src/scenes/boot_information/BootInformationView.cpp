#include "scenes/boot_information/BootInformationView.h"

#include "app/sound/SoundUtility.h"
#include "data/local/UserAdvertiseData.h"
#include "data/runtime/MissionData.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "framework/store/LocalDataModel.h"
#include "platform/content/Tween.h"

namespace ziz {

CONTENT_COMPONENT(BootInformationView)

Task<> BootInformationView::Prepare()
{
    button->onClick.Subscribe(*this, [this] { Close(); });
    toggle->SetIsOnWithoutNotify(true);
    toggle->onValueChanged.Subscribe(*this, [](bool) { SoundUtility::PlaySE(SEType::Touch); });
    adverts = data::rt::AdvertsToShow();
    std::vector<Task<>> loads;
    pictures.resize(adverts.size());
    for (size_t i = 0; i < adverts.size(); ++i)
        loads.push_back(LoadContentSprite(i));
    co_await All(std::move(loads));
    DisplayNextContent();
}

Task<> BootInformationView::LoadContentSprite(size_t index)
{
    auto path = fmt::format("Contents/BootInformation/{}.png", adverts[index]->image);
    pictures[index] = co_await ExternalResources::LoadAsset<Sprite>(std::move(path));
}

void BootInformationView::DisplayNextContent()
{
    constexpr float fadeSeconds = 0.25f;
    if (nextContentIndex == adverts.size())
        return onDone.Send();
    contentImage->SetSprite(pictures[nextContentIndex++]);
    contentImage->SetAlpha(0);
    FadeTo(contentImage->Object(), 1, fadeSeconds);
}

void BootInformationView::Close()
{
    if (nextContentIndex == 0 || nextContentIndex > adverts.size())
        return;
    SoundUtility::PlaySE(SEType::Touch);
    auto const seen = LocalDataModel::Get<LocalData::UserAdvertiseData>();
    seen->SaveAdvertise(adverts[nextContentIndex - 1]->id, toggle->IsOn(), ServerClock::NetworkDate());
    seen->Save();
    DisplayNextContent();
}

}
