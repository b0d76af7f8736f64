#include "scenes/home/HomeSideMenu.h"

#include "app/sound/Sound.h"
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

/// Those that are under way or back, then an empty place for each other that could be at the same time.
void HomeSideMenu::ShowExpeditions()
{
    auto const& runtime = *RuntimeData::Instance();
    std::vector<std::shared_ptr<data::rt::Expedition>> places;
    for (auto const& expedition : runtime.expeditionData.Expedtions)
        if (expedition->record->status >= UserExpedition::Expedition)
            places.push_back(expedition);
    places.resize(std::max(size_t(runtime.userStatus->expeditionSlotMax), places.size()));
    listHomeExpedition->Show(places);
}

int HomeSideMenu::CountBack() const
{
    return int(std::ranges::count_if(listHomeExpedition->Rows(), [](auto const& place) { return place->IsBack(); }));
}

bool HomeSideMenu::HasNews() const
{
    return CountBack() > 0 || HomeRaisingMoney::IsFull();
}

void HomeSideMenu::Toggle()
{
    constexpr float seconds = 0.2f;
    Sound::Press(6723);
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
