#include "scenes/mypage/MyPageScene.h"

#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "ui/FollowOffer.h"
#include "ui/kit/Marks.h"

namespace ziz {

namespace {

float LevelShare(int playerExp)
{
    auto const& level = Master::OrDefault(Master::PlayerExpMaster::GetLevelData(playerExp));
    return level.exp > 0 ? std::clamp(float(playerExp - level.totalExp) / float(level.exp), 0.f, 1.f) : 1;
}

void ShowPilotPicture(Ref<Image> const& image, int pilotId, PilotPicture picture)
{
    image->SetActive(pilotId > 0);
    if (pilotId > 0)
        ExternalResources::Show(image, PicturePaths::Pilot(pilotId, picture)).Forget();
}

}

data::rt::Unit LentUnit()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& status = runtime.userStatus;
    auto const pilot = runtime.GetCharacter(status->unitCharacterId);
    return {.character = pilot,
            .supportCharacter = pilot ? runtime.GetCharacter(status->unitSupportCharacterId) : nullptr,
            .zur = runtime.GetZur(status->unitZurId),
            .staminaRate = status.FollowStaminaRate(),
            .isLending = true};
}

PlayerProfile PlayerProfile::Own()
{
    auto const& status = RuntimeData::Instance()->userStatus;
    auto const& player = *UserData::Instance();
    return {.name = status->playerName, .message = status->playerMessage, .level = status.playerLevel(), .levelShare = LevelShare(status->playerExp),
            .iconId = status.PlayerIconResource().masterId, .secretaryId = status.PlayerStaffResource().masterId,
            .followCount = int(player.userFollowData.followUserList.data.size()), .followMax = status->followMax,
            .followerCount = int(player.userFollowerData.followUserList.data.size()), .followerMax = status->followerMax,
            .pilotRate = status->characterCollectionRate, .zurRate = status->zurCollectionRate};
}

PlayerProfile PlayerProfile::Of(data::rt::FollowUser const& player)
{
    auto const& told = *player.userData;
    return {.name = told.name, .message = told.message, .level = player.Level(), .levelShare = LevelShare(told.playerExp), .iconId = told.playerIconId,
            .secretaryId = told.playerStaffId, .followCount = told.followCount, .followMax = told.followMax, .followerCount = told.followerCount,
            .followerMax = told.followerMax, .pilotRate = told.characterCollectionRate, .zurRate = told.zurCollectionRate};
}

void MyPageView::OnWake()
{
    nameButton->OnClick(*this, &MyPageView::EditName);
    messageButton->OnClick(*this, &MyPageView::EditMessage);
    commentButton->OnClick(*this, &MyPageView::EditComment);
    iconButton->onClick.Subscribe(*this, [this] { ChoosePicture(MyPageCharacterKind::PlayerIcon); });
    secretaryButton->onClick.Subscribe(*this, [this] { ChoosePicture(MyPageCharacterKind::Secretary); });
    previewButton->onClick.Subscribe(*this, [this] { Preview(); });
    pilotButton->onClick.Subscribe(*this, [this] { ChoosePilot(); });
    supportButton->onClick.Subscribe(*this, [this] { ChooseSupport(); });
    zurButton->onClick.Subscribe(*this, [this] { ChooseZur(); });
    weaponButton->onClick.Subscribe(*this, [this] { ChooseWeapon(); });
    pilotButton->onLongPress.Subscribe(*this, [this] { ShowStatus(RuntimeData::Instance()->userStatus->unitCharacterId, CharacterType::Normal); });
    supportButton->onLongPress.Subscribe(*this, [this] { ShowStatus(RuntimeData::Instance()->userStatus->unitSupportCharacterId, CharacterType::Support); });
    zurButton->onLongPress.Subscribe(*this, [this] { ShowZurStatus(); });
    pilotCard->tellsMore = zurCard->tellsMore = false;
    followButton->OnClick(*this, &MyPageView::Follow);
}

void MyPageView::Show(std::shared_ptr<data::rt::FollowUser> wanted, bool isFound)
{
    player = std::move(wanted);
    isFoundBySearch = isFound;
    for (auto const& own : {secretaryButton, nameButton})
        own->SetActive(!player);
    for (auto const& own : {iconButton, messageButton})
        own->SetInteractable(!player);
    playerId->SetActive(!player);
    unitPanel->SetActive(!player);
    ShowProfile();
    if (!player)
        ShowUnit();
}

void MyPageView::ShowProfile()
{
    auto const profile = player ? PlayerProfile::Of(*player) : PlayerProfile::Own();
    ShowPilotPicture(secretary, profile.secretaryId, PilotPicture::Stand);
    ShowPilotPicture(secretaryName, profile.secretaryId, PilotPicture::Name);
    ShowPilotPicture(playerIcon, profile.iconId, PilotPicture::IconS);
    playerName->SetText(profile.name);
    playerMessage->SetText(profile.message);
    playerLevel->SetText(fmt::to_string(profile.level));
    fill->SetFillAmount(profile.levelShare);
    follows->SetText(fmt::format("{}/{}", profile.followCount, profile.followMax));
    followers->SetText(fmt::format("{}/{}", profile.followerCount, profile.followerMax));
    pilotRate->SetText(fmt::format("{}%", profile.pilotRate));
    zurRate->SetText(fmt::format("{}%", profile.zurRate));
    playerId->SetText("ID: " + RuntimeData::Instance()->userStatus->playerId);
    followButton->SetActive(player && !IsFollowed(*player->userData) && (player->userData->isFollower || isFoundBySearch));
}

void MyPageView::ShowUnit()
{
    auto const unit = LentUnit();
    pilotCard->SetActive(unit.character != nullptr);
    if (unit.character)
        pilotCard->Show(*unit.character);
    zurCard->SetActive(unit.zur != nullptr);
    if (unit.zur)
        zurCard->Show(*unit.zur);
    auto const& support = unit.supportCharacter;
    ShowPilotPicture(supportIcon, support ? support->CharacterId() : 0, PilotPicture::IconS);
    supportStars->SetActive(support != nullptr);
    supportStars->Show(support ? support->ExceedLimitStage() : 0);
    supportButton->SetInteractable(unit.character != nullptr);

    auto const arm = unit.zur ? unit.zur->GetWeapon() : nullptr;
    weapon->SetActive(arm != nullptr);
    if (arm)
    {
        weapon->SetColor(Marks::LineColor(arm->MasterRow().rarity));
        ExternalResources::Show(weaponIcon, PicturePaths::Weapon(arm->MasterRow().id, WeaponPicture::IconM)).Forget();
    }
    unitComment->SetText(RuntimeData::Instance()->userStatus->unitComment);
}

Task<> MyPageScene::Prepare(bool)
{
    constexpr int otherPlayersHelp = 172;
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    view = LoadTemplate<MyPageView>("mypage/Player", Object());
    view->Show(Argument().followUserData, Argument().search);
    if (Argument().followUserData)
        view->header->helpId = otherPlayersHelp;
    co_return;
}

Task<> MyPageScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
