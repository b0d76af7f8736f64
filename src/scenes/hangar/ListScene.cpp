#include "scenes/hangar/ListScene.h"

#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "platform/ui/Canvas.h"

namespace ziz {

ListAim AimOf(OrganizeItem item)
{
    auto const* formation = OpenFormation();
    if (!formation)
        return {};
    return {.chosen = formation->GetSelectElementId(item),
            .isForSquad = true,
            .isBarred = [item](int64_t id) { return OpenFormation() && OpenFormation()->CheckElementListRestriction(id, item); }};
}

void FillPlace(OrganizeItem item, int64_t id)
{
    if (auto* formation = OpenFormation())
    {
        formation->OnSetChangeItem(item);
        formation->SetDecideId(id);
    }
}

Task<bool> Confirm(std::string question)
{
    auto const answer = co_await DialogManager::Open<GeneralPurposeWindow>(std::move(question));
    co_return answer == WindowResult::Ok;
}

/// Squads ask first whether changes may be lost.
void PrepareHeader(UnitList& list, int helpId)
{
    list.Object().GetOrAdd<Canvas>();
    list.header->helpId = helpId;
    if (OpenFormation())
        list.header->onHome.Subscribe(list, [] { OpenFormation()->OnHome(); });
}

}
