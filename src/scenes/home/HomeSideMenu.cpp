#include "scenes/home/HomeSideMenu.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "platform/content/Tween.h"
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
    for (auto const& place : listHomeExpedition)
    {
        place->toExpedition->onClick.Subscribe(*this, [] { Ways::To<ExpeditionSceneArgument>(); });
        place->completeButton->onClick.Subscribe(*this, [this, place] {
            if (!isCollecting && place->IsBack())
                StartRoutine(Collect(place->Shown()->record->id)).Forget();
        });
    }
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
    SoundUtility::PlaySE(SEType::Open);
    if (!isSliding)
        StartRoutine(Slide()).Forget();
}

Task<> HomeSideMenu::Slide()
{
    constexpr float seconds = 0.2f;
    isSliding = true;
    isOpen = !isOpen;
    touchBlock->SetActive(isOpen);
    panel->SetActive(true);
    float const away = -panel->SizeDelta().x;
    auto const move = [this](float x) { panel->shift.x = x; };
    TweenOptions const sliding{.ease = Ease::OutCubic, .unscaled = true};
    float const from = isOpen ? away : 0, to = isOpen ? 0 : away;
    co_await TweenValue(*panel, from, to, seconds, move, sliding);
    panel->SetActive(isOpen);
    isSliding = false;
}

Task<> HomeSideMenu::Collect(int64_t userExpeditionId)
{
    isCollecting = true;
    co_await ReceiveExpedition(userExpeditionId);
    isCollecting = false;
}

Task<> HomeSideMenu::CollectAll() { return ReceiveExpeditions(); }

}
