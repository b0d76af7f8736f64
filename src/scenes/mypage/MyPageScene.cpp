#include "scenes/mypage/MyPageScene.h"

#include "api/Api.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"
#include "scenes/mypage/UnitPickWindow.h"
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

/// The unit that the player shows and lends.
data::rt::Unit LentUnit()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const& status = runtime.userStatus;
    data::rt::Unit unit;
    unit.character = runtime.GetCharacter(status->unitCharacterId);
    unit.supportCharacter = runtime.GetCharacter(status->unitSupportCharacterId);
    unit.zur = runtime.GetZur(status->unitZurId);
    return unit;
}

/// None if the player changed his mind.
Task<std::optional<UnitChoice>> Pick(std::string title, std::vector<UnitChoice> choices)
{
    auto const answer = co_await DialogManager::Open<UnitPickWindow>(std::move(title), std::move(choices));
    co_return answer.code == WindowResult::Ok ? answer.data.chosen : std::nullopt;
}

/// All that the player has, but for one.
Task<std::shared_ptr<data::rt::Character>> PickPilot(std::string title, int64_t except = 0)
{
    std::vector<UnitChoice> choices;
    for (auto const& pilot : RuntimeData::Instance()->characters)
        if (pilot->Id() != except)
            choices.emplace_back(pilot);
    auto const chosen = co_await Pick(std::move(title), std::move(choices));
    co_return chosen ? std::get<0>(*chosen) : nullptr;
}

}

PlayerProfile PlayerProfile::Own()
{
    auto const& status = RuntimeData::Instance()->userStatus;
    return {.name = status->playerName, .message = status->playerMessage, .level = status.playerLevel(), .levelShare = LevelShare(status->playerExp),
            .iconId = status->playerIconId, .secretaryId = status->playerStaffId, .followCount = status->followCount, .followMax = status->followMax,
            .followerCount = status->followerCount, .followerMax = status->followerMax, .pilotRate = status->characterCollectionRate,
            .zurRate = status->zurCollectionRate};
}

PlayerProfile PlayerProfile::Of(data::rt::FollowUser const& player)
{
    auto const& told = *player.userData;
    return {.name = told.name, .message = told.message, .level = player.Level(), .levelShare = LevelShare(told.playerExp), .iconId = told.playerIconId,
            .secretaryId = told.playerStaffId, .followCount = told.followCount, .followMax = told.followMax, .followerCount = told.followerCount,
            .followerMax = told.followerMax, .pilotRate = told.characterCollectionRate, .zurRate = told.zurCollectionRate};
}

struct MyPageView::Entry
{
    std::string question, text, standard, note, refusal;
    int limit = 0;
    bool mayBeEmpty = true;
    Task<Result> (ProfileApi::*send)(std::string);
};

void MyPageView::OnWake()
{
    nameButton->OnClick(*this, &MyPageView::EditName);
    messageButton->OnClick(*this, &MyPageView::EditMessage);
    commentButton->OnClick(*this, &MyPageView::EditComment);
    iconButton->OnClick(*this, &MyPageView::ChooseIcon);
    secretaryButton->OnClick(*this, &MyPageView::ChooseSecretary);
    pilotButton->OnClick(*this, &MyPageView::ChoosePilot);
    supportButton->OnClick(*this, &MyPageView::ChooseSupport);
    zurButton->OnClick(*this, &MyPageView::ChooseZur);
    followButton->OnClick(*this, &MyPageView::Follow);
    transferButton->OnClick(*this, &MyPageView::IssueTransferCode);
}

void MyPageView::Show(std::shared_ptr<data::rt::FollowUser> wanted, bool isFound)
{
    player = std::move(wanted);
    isFoundBySearch = isFound;
    for (auto const& own : {secretaryButton, iconButton, nameButton, messageButton})
        own->SetActive(!player);
    playerId->SetActive(!player);
    transferButton->SetActive(!player);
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
    followButton->SetActive(player && !player->userData->isFollow && (player->userData->isFollower || isFoundBySearch));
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

Task<> MyPageView::Edit(Entry entry)
{
    for (;;)
    {
        auto const& shown = entry.text.empty() ? entry.standard : entry.text;
        auto const answer = co_await DialogManager::Open<PlayerInputWindow>(entry.question, entry.limit, shown, entry.note);
        if (answer.code != WindowResult::Ok)
            co_return;
        if (answer.data.canUse && (entry.mayBeEmpty || !answer.data.inputText.empty()))
        {
            auto const result = co_await (Api<ProfileApi>().*entry.send)(answer.data.inputText);
            if (result.code != ResultCode::IllegalTextError)
                break;
        }
        co_await DialogManager::Open<AttentionMessageType1Window>(entry.refusal);
    }
    ShowProfile();
    ShowUnit();
}

Task<> MyPageView::EditName()
{
    return Edit({.question = "名前を入力してください。", .text = RuntimeData::Instance()->userStatus->playerName, .standard = "プレイヤーネーム",
                 .note = "※名前は全角10文字まで有効です。",
                 .refusal = "使用できない文字が含まれているか\n文字数の制限に抵触しています。\n\n別の名前を入力してください。",
                 .limit = 10, .mayBeEmpty = false, .send = &ProfileApi::UserRegisterName});
}

Task<> MyPageView::EditMessage()
{
    return Edit({.question = "メッセージを入力してください。", .text = RuntimeData::Instance()->userStatus->playerMessage,
                 .standard = "よろしくお願いします。", .note = "※メッセージは全角20文字まで有効です。",
                 .refusal = "使用できない文字が含まれているか\n文字数の制限に抵触しています。", .limit = 20, .send = &ProfileApi::UserRegisterMessage});
}

Task<> MyPageView::EditComment()
{
    return Edit({.question = "メッセージを入力してください。", .text = RuntimeData::Instance()->userStatus->unitComment,
                 .standard = "よろしくお願いします。", .note = "※メッセージは全角39文字まで有効です。",
                 .refusal = "使用できない文字が含まれているか\n文字数の制限に抵触しています。", .limit = 39, .send = &ProfileApi::UserRegisterUnitComment});
}

Task<> MyPageView::ChooseIcon()
{
    auto const pilot = co_await PickPilot("アイコンを選ぶ");
    if (!pilot)
        co_return;
    data::rt::PlayerResource const icon(PlayerResourceKind::Character, pilot->CharacterId(), 0);
    co_await Api<ProfileApi>().UserSetPlayerIcon(icon);
    ShowProfile();
}

Task<> MyPageView::ChooseSecretary()
{
    auto const pilot = co_await PickPilot("秘書を選ぶ");
    if (!pilot)
        co_return;
    data::rt::PlayerResource const staff(PlayerResourceKind::Character, pilot->CharacterId(), 0);
    co_await Api<ProfileApi>().UserSetPlayerStaff(staff);
    ShowProfile();
}

/// Nobody supports himself.
Task<> MyPageView::ChoosePilot()
{
    auto const pilot = co_await PickPilot("貸し出す操縦士を選ぶ");
    if (!pilot)
        co_return;
    auto const& status = RuntimeData::Instance()->userStatus;
    int64_t const support = status->unitSupportCharacterId == pilot->Id() ? 0 : status->unitSupportCharacterId;
    co_await Api<ProfileApi>().UserRegisterUnit(pilot->Id(), support, status->unitZurId);
    ShowUnit();
}

Task<> MyPageView::ChooseSupport()
{
    auto const pilot = co_await PickPilot("サポートを選ぶ", RuntimeData::Instance()->userStatus->unitCharacterId);
    if (!pilot)
        co_return;
    auto const& status = RuntimeData::Instance()->userStatus;
    co_await Api<ProfileApi>().UserRegisterUnit(status->unitCharacterId, pilot->Id(), status->unitZurId);
    ShowUnit();
}

Task<> MyPageView::ChooseZur()
{
    auto const& zurs = RuntimeData::Instance()->zurs;
    std::vector<UnitChoice> choices(zurs.begin(), zurs.end());
    auto const chosen = co_await Pick("貸し出すZURを選ぶ", std::move(choices));
    if (!chosen)
        co_return;
    auto const& status = RuntimeData::Instance()->userStatus;
    co_await Api<ProfileApi>().UserRegisterUnit(status->unitCharacterId, status->unitSupportCharacterId, std::get<1>(*chosen)->Id());
    ShowUnit();
}

Task<> MyPageView::Follow()
{
    co_await OfferFollow(player->userData);
    ShowProfile();
}

Task<> MyPageView::IssueTransferCode()
{
    auto& api = Api<ProfileApi>();
    auto const issued = co_await api.IssueTakeoverCode();
    if (!issued || api.account.takeoverCode.empty())
    {
        co_await DialogManager::Open<AttentionMessageType1Window>("引き継ぎコードの発行に失敗しました。");
        co_return;
    }
    auto text = fmt::format("この二つを、新しい端末で入力してください。\n\nプレイヤーID\n<size=64>{}</size>\n引き継ぎコード\n<size=64>{}</size>",
                            RuntimeData::Instance()->userStatus->playerId, api.account.takeoverCode);
    co_await DialogManager::Open<ConfirmWindowOk>(std::move(text));
}

Task<> MyPageScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    Object().GetOrAdd<Canvas>();
    view = LoadTemplate<MyPageView>("mypage/Player", Object());
    view->Show(Argument().followUserData, Argument().search);
    view->header->onBack.Subscribe(*this, [this] { GoBack(); });
    co_return;
}

void MyPageScene::GoBack()
{
    bool const isAbove = Argument().followUserData || Argument().isAppend;
    if (isAbove && Argument().fromScene)
        SceneManager::Instance().UnloadTransition(*Argument().fromScene, Object());
    else
        SceneManager::Open<HomeSceneArgument>();
}

Task<> MyPageScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
