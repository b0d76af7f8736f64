#include "scenes/friends/MercenaryScene.h"

#include "api/Api.h"
#include "api/SyncApi.h"
#include "app/scene/Ways.h"
#include "app/scene/ScreenContracts.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(LentUnit)
CONTENT_COMPONENT(MercenaryView)

namespace {

/// Those who lend a unit.
std::vector<std::shared_ptr<data::rt::FollowUser>> Lenders()
{
    auto users = data::rt::FollowUsers(UserData::Instance()->userFollowQuestData);
    std::erase_if(users, [](auto const& user) { return !user->unit.isValid(); });
    return users;
}

}

void LentUnit::Show(data::rt::FollowUser const& user, bool isBarred)
{
    auto const& unit = user.unit;
    auto const& pilot = unit.character->MasterRow();
    playerName->SetText(user.userData->name);
    playerLevel->SetText(fmt::format("Lv {}", user.Level()));
    message->SetText(user.userData->unitComment.empty() ? user.userData->message : user.userData->unitComment);
    charaName->SetText(pilot.Name());
    charaLevel->SetText(fmt::format("Lv {}", unit.character->Level()));
    rarity->SetSprite(Marks::Letters(pilot.rarity));
    ExternalResources::ShowOrHide(charaImage, PicturePaths::Pilot(pilot, PilotPicture::IconL));
    ExternalResources::ShowOrHide(zurImage, PicturePaths::Zur(unit.zur->MasterRow(), ZurPicture::Illust));
    ExternalResources::ShowOrHide(supportImage, unit.supportCharacter ? PicturePaths::Pilot(unit.supportCharacter->MasterRow(), PilotPicture::IconS) : "");
    auto const weapon = unit.zur->GetWeapon();
    ExternalResources::ShowOrHide(weaponImage, weapon ? PicturePaths::Weapon(weapon->MasterRow().id, WeaponPicture::IconM) : "");

    float const rate = RuntimeData::Instance()->userStatus.FollowStaminaRate();
    totalEnergy->SetText(std::to_string(int(std::ceil(rate * float(unit.StaminaRaw())))));
    mutualMark->SetActive(user.IsMutual());
    restriction->SetActive(isBarred);
    button->SetInteractable(!isBarred);
}

void MercenaryView::Show()
{
    auto const lenders = Lenders();
    auto* formation = SceneManager::Instance().GetViewModel<Formation>();
    energyRate->SetText(fmt::format("×{:.1f}", RuntimeData::Instance()->userStatus.FollowStaminaRate()));
    nobody->SetActive(lenders.empty());
    users->Show(lenders, [&](LentUnit& row, auto const& user) {
        row.Show(*user, formation && formation->CheckFollowFollowerRestriction(*user));
        row.button->onClick.Subscribe(*this, [this, user] { onChosen.Send(user); });
    });
}

Task<> MercenaryScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_await Api<SyncApi>().FriendInfo();
    co_await Api<SyncApi>().FriendRandom();
    Object().GetOrAdd<Canvas>();
    auto& view = LoadTemplate<MercenaryView>("friends/Mercenaries", Object());
    view.onChosen.Subscribe(*this, [this](std::shared_ptr<data::rt::FollowUser> user) { Choose(std::move(user)); });
    view.Show();
}

Task<> MercenaryScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

void MercenaryScene::Choose(std::shared_ptr<data::rt::FollowUser> user)
{
    if (Argument().onChosen)
        Argument().onChosen(std::move(user));
    else if (auto* formation = SceneManager::Instance().GetViewModel<Formation>())
        formation->SetMercenaryUnit(std::move(user));
    Ways::Back(Object());
}

}
