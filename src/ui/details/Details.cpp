#include "ui/details/Details.h"

#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"
#include "ui/details/EventPointsWindow.h"
#include "ui/details/ThingWindow.h"
#include "ui/details/WeaponWindow.h"

namespace ziz {

namespace {

/// What isn't said counts as every level that such a weapon can have.
void FillLevels(data::rt::ItemContainer& thing)
{
    auto const* weapon = thing.Weapon();
    if (!weapon || thing.param1 > 0 || thing.param2 > 0)
        return;
    auto const rows = weapon->weaponAttackTable();
    if (rows.empty())
        return;
    auto const [lowest, highest] = std::ranges::minmax(rows | std::views::transform([](auto const* row) { return row->level; }));
    thing.param1 = lowest;
    thing.param2 = highest;
}

}

void ShowDetails(data::rt::ItemContainer thing, bool hasRoutes, bool showsMachine)
{
    if (thing.itemType == ItemContainerType::EventPoint)
        return DialogManager::Open<EventPointsWindow>(std::move(thing)).Forget();
    if (auto own = thing.userWeaponId > 0 ? RuntimeData::Instance()->GetWeapon(thing.userWeaponId) : nullptr)
        return DialogManager::Open<WeaponWindow>(std::vector{own}, own->Id()).Forget();
    FillLevels(thing);
    if (thing.Character())
        Log("CharacterDetailWindowOpen");
    if (!thing.Character() && !thing.Zur() && !thing.Weapon() && !thing.Item())
        return;
    auto const offer = hasRoutes && !RoutesTo(thing).empty() ? ThingWindow::Offer::Routes : ThingWindow::Offer::Nothing;
    DialogManager::Open<ThingWindow>(std::move(thing), offer, showsMachine).Forget();
}

void ShowNeeded(data::rt::ItemContainer const& item, bool showsMachine)
{
    if (item.Item())
        RuntimeData::Instance()->targetItem.Set(item.itemId, item.amount);
    ShowDetails({item.itemType, item.itemId, 1}, true, showsMachine);
}

}
