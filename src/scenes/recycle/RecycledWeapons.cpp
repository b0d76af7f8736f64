#include "scenes/recycle/RecycledWeapons.h"

#include "api/Api.h"
#include "api/UnitApi.h"
#include "app/sound/SoundUtility.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/Growth.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "scenes/hangar/ListScene.h"

namespace ziz {

using data::rt::Weapon;

bool RecycledWeapons::Add(int64_t id)
{
    if (Has(id) || int(ids.size()) >= ServerConstants::Instance().recycleWeaponLimit)
        return false;
    ids.push_back(id);
    return true;
}

int RecycledWeapons::Worth() const
{
    int total = 0;
    for (int64_t const id : ids)
        if (auto const weapon = RuntimeData::Instance()->GetWeapon(id))
            total += weapon->RecyclePoint();
    return total;
}

bool IsFree(Weapon const& weapon) { return !weapon.UserData()->isLocked && !CarrierOf(weapon.Id()); }

bool MayBeTakenOff(Weapon const& weapon)
{
    auto const carrier = CarrierOf(weapon.Id());
    return carrier && !weapon.UserData()->isLocked && data::rt::HindranceInUse(carrier->Id(), "").empty();
}

Task<bool> MakeFree(int64_t weaponId)
{
    auto const weapon = RuntimeData::Instance()->GetWeapon(weaponId);
    if (!weapon || weapon->UserData()->isLocked)
    {
        SoundUtility::PlaySE(SEType::Warning);
        co_await WindowUtility::Show(Notice::Locked);
        co_return false;
    }
    auto const carrier = CarrierOf(weaponId);
    if (!carrier)
        co_return true;
    if (auto const hindrance = data::rt::HindranceInUse(carrier->Id(), "リサイクル"); !hindrance.empty())
    {
        co_await WindowUtility::Tell(hindrance);
        co_return false;
    }
    std::string question = "この兵装は機体に装備されています。\n\n選択すると機体から外されます。\n選択しますか？";
    auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(std::move(question));
    if (answer != WindowResult::Ok)
        co_return false;
    auto const taken = co_await Api<UnitApi>().ZurSetWeapon(carrier->Id(), 0);
    co_return bool(taken);
}

}
