#include "scenes/friends/PlayerCell.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "framework/assets/ExternalResources.h"
#include "ui/kit/Marks.h"

namespace ziz {

/// "今日", "昨日", "3日前". Whole days count, as they do for letting a follower go.
static std::string DaysAgo(DateTime when)
{
    auto const days = std::chrono::floor<std::chrono::days>(ServerClock::NetworkDate() - when).count();
    return days <= 0 ? "今日" : days == 1 ? "昨日" : fmt::format("{}日前", days);
}

void PlayerCell::OnWake()
{
    std::pair<Ref<Button>&, PlayerTouch> const parts[] = {{playerButton, std::nullopt},
                                                          {pilotButton, OrganizeItem::Character},
                                                          {supportButton, OrganizeItem::Support},
                                                          {zurButton, OrganizeItem::ZUR},
                                                          {weaponButton, OrganizeItem::Weapon}};
    for (auto const& [button, part] : parts)
    {
        button->onClick.Subscribe(*this, [this, part] { onTouch.Send(shown, part); });
        if (part)
            button->onLongPress.Subscribe(*this, [this, part] { onHold.Send(shown, part); });
    }
}

Task<> PlayerCell::Show(OtherPlayer const& player)
{
    shown = player;
    ShowPlayer();
    ShowUnit(player->unit);
    bool const isBarred = look && look->isBarred && look->isBarred(*player);
    restriction->SetActive(isBarred);
    unitEnergy->SetActive(!look || look->showsFuel);
    co_return;
}

void PlayerCell::ShowPlayer()
{
    auto const& player = *shown->userData;
    playerName->SetText(player.name);
    playerLevel->SetText(fmt::format("Lv {}", shown->Level()));
    lastLogin->SetText(DaysAgo(player.lastLoginDate.Date()));
    message->SetText(player.unitComment);
    mutualMark->SetActive(shown->IsMutual() && look && look->isOwn);
    newMark->SetActive(player.isNew);
    lockMark->SetActive(player.isLocked);
}

void PlayerCell::ShowUnit(data::rt::Unit const& unit)
{
    auto const& pilot = unit.character->MasterRow();
    charaLevel->SetText(fmt::format("Lv {}", unit.character->Level()));
    rarity->SetSprite(Marks::Letters(pilot.rarity));
    albumNumber->SetText(Marks::AlbumNumber(pilot.albumId, pilot.albumType));
    stars->Show(pilot.exceedLimitStage);
    picture->SetColor(Marks::BackColor(pilot.rarity));
    ExternalResources::ShowOrHide(charaImage, PicturePaths::Pilot(pilot, PilotPicture::IconL));
    ExternalResources::ShowOrHide(zurImage, PicturePaths::Zur(unit.zur->MasterRow(), ZurPicture::Illust));
    ExternalResources::ShowOrHide(supportImage, unit.supportCharacter ? PicturePaths::Pilot(unit.supportCharacter->MasterRow(), PilotPicture::IconS) : "");
    auto const weapon = unit.zur->GetWeapon();
    ExternalResources::ShowOrHide(weaponImage, weapon ? PicturePaths::Weapon(weapon->MasterRow().id, WeaponPicture::IconM) : "");
    supportButton->Object().Get<Image>()->SetColor(ParseColor(unit.supportCharacter ? "#ff8f00" : "white").value());
    weaponButton->Object().Get<Image>()->SetColor(weapon ? Marks::WeaponFrameColor(weapon->MasterRow().rarity) : White);
    totalEnergy->SetText(std::to_string(unit.Stamina()));
    energy->SetActive(look && look->showsRate);
    energy->SetText(fmt::format("{}<color=bad>×{}</color>", unit.StaminaRaw(), RuntimeData::Instance()->userStatus.FollowStaminaRate()));
}

}
