#include "scenes/home/HomeSideMenu.h"

#include "app/sound/SoundUtility.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/expedition/ExpeditionResults.h"

namespace ziz {

CONTENT_COMPONENT(HomeSideMenu)

void HomeSideMenu::OnWake()
{
    panel->SetActive(false);
    touchBlock->SetActive(false);
    for (auto const& button : {touchBlock, closeButton})
        button->onClick.Subscribe(*this, [this] { Toggle(); });
    bulkButton->OnClick(*this, &HomeSideMenu::CollectAll);
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Expeditions))
            ShowExpeditions();
    });
    if (RuntimeData::Instance())
        ShowExpeditions();
}

void HomeSideMenu::OnUpdate()
{
    bulkButton->SetActive(CountBack() > 1);
}

/// Those that are under way or back come first; the other places are free.
void HomeSideMenu::ShowExpeditions()
{
    auto place = listHomeExpedition.begin();
    for (auto const& expedition : RuntimeData::Instance()->expeditionData.Expedtions)
        if (place != listHomeExpedition.end() && expedition->record->status >= UserExpedition::Expedition)
            (*place++)->Show(expedition);
    for (; place != listHomeExpedition.end(); ++place)
        (*place)->Show(nullptr);
}

int HomeSideMenu::CountBack() const
{
    return int(std::ranges::count_if(listHomeExpedition, [](auto const& place) { return place->IsBack(); }));
}

bool HomeSideMenu::HasNews() const
{
    return CountBack() > 0 || HomeRaisingMoney::IsFull();
}

void HomeSideMenu::Toggle()
{
    constexpr float seconds = 0.2f;
    SoundUtility::PlaySE(SEType::Open);
    if (sliding.IsRunning())
        return;
    isOpen = !isOpen;
    touchBlock->SetActive(isOpen);
    sliding = TweenValue(*this, !isOpen, isOpen, seconds, [this](float share) { Slide(share); }, {.ease = Ease::OutCubic, .unscaled = true});
}

void HomeSideMenu::Slide(float wanted)
{
    panel->SetActive(wanted > 0);
    panel->shift.x = (wanted - 1) * panel->SizeDelta().x;
}

Task<> HomeSideMenu::CollectAll() { return ReceiveExpeditions(); }

}
