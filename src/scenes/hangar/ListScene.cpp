#include "scenes/hangar/ListScene.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/sound/SoundUtility.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"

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

std::shared_ptr<data::rt::ZUR> CarrierOf(int64_t weaponId)
{
    auto const& zurs = RuntimeData::Instance()->zurs;
    auto const found = std::ranges::find(zurs, weaponId, [](auto const& zur) { return zur->UserWeaponId(); });
    return found == zurs.end() ? nullptr : *found;
}

Task<> TurnWeaponLock(int64_t weaponId)
{
    auto const weapon = RuntimeData::Instance()->GetWeapon(weaponId);
    if (!weapon)
        co_return;
    bool const wasLocked = weapon->UserData()->isLocked;
    SoundUtility::PlaySE(wasLocked ? SEType::Unlock : SEType::Lock);
    co_await Api<UnitApi>().WeaponLocked(weaponId, !wasLocked);
}

}
