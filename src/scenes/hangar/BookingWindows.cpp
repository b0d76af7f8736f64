#include "scenes/hangar/BookingWindows.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "ui/kit/Marks.h"

namespace ziz {

namespace {

/// What the player no longer has stays as the layout has it.
template <class View>
void ShowUnit(UnitCard& card, std::shared_ptr<View> const& unit)
{
    if (unit)
        card.Show(*unit);
}

}

void AttentionMessageSupportBookingWindow::Prepare(int64_t supportedNow, int64_t supportedNext, int64_t support)
{
    auto const& runtime = *RuntimeData::Instance();
    title->SetText("サポートを移しますか？");
    answer->SetText("移す");
    ShowUnit(*before, runtime.GetCharacter(supportedNow));
    ShowUnit(*after, runtime.GetCharacter(supportedNext));
    auto const pilot = runtime.GetCharacter(support);
    if (!pilot)
        return;
    movedName->SetText(pilot->MasterRow().Name());
    movedLine->SetColor(Marks::LineColor(pilot->MasterRow().rarity));
    ExternalResources::Show(moved, PicturePaths::Pilot(pilot->MasterRow(), PilotPicture::IconSupport)).Forget();
}

void AttentionMessageZURArmsBookingWindow::Prepare(int64_t carrier, int64_t nextCarrier, int64_t weapon)
{
    auto const& runtime = *RuntimeData::Instance();
    title->SetText("ほかのZURが使っています");
    answer->SetText("付けかえる");
    ShowUnit(*before, runtime.GetZur(carrier));
    ShowUnit(*after, runtime.GetZur(nextCarrier));
    auto const arm = runtime.GetWeapon(weapon);
    if (!arm)
        return;
    movedName->SetText(arm->MasterRow().Name());
    movedLine->SetColor(Marks::LineColor(arm->MasterRow().rarity));
    ExternalResources::Show(moved, PicturePaths::Weapon(arm->WeaponId(), WeaponPicture::IconM)).Forget();
}

}
