// What the player does on his page: he writes, chooses and follows.
#include "api/Api.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/scene/argument/MyPagePreviewSceneArgument.h"
#include "app/scene/argument/SupportCharacterListSceneArgument.h"
#include "app/scene/argument/WeaponListSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/mypage/MyPageScene.h"
#include "ui/FollowOffer.h"

namespace ziz {

struct MyPageView::Entry
{
    std::string question, text, standard, note, refusal;
    int limit = 0;
    bool mayBeEmpty = true;
    Task<Result> (ProfileApi::*send)(std::string);
};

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

void MyPageView::ChoosePicture(MyPageCharacterKind kind)
{
    MyPageCharacterListSceneArgument argument;
    argument.kind = kind;
    argument.unloadSceneCallback = [this](bool) { ShowProfile(); };
    SceneManager::OpenAbove(std::move(argument));
}

void MyPageView::Preview() { SceneManager::OpenAbove<MyPagePreviewSceneArgument>(); }

void MyPageView::ChoosePilot()
{
    CharacterListSceneArgument argument;
    argument.fromScene = Scenes::Mypage_MyPage;
    argument.onLeaveCallback = [this](bool) { ShowUnit(); };
    SceneManager::OpenAbove(std::move(argument));
}

void MyPageView::ChooseSupport()
{
    auto const& runtime = *RuntimeData::Instance();
    SupportCharacterListSceneArgument argument;
    argument.fromScene = Scenes::Mypage_MyPage;
    argument.characterId = runtime.userStatus->unitCharacterId;
    if (auto const pilot = runtime.GetCharacter(argument.characterId))
        argument.supportCharacterCategory = int(pilot->MasterRow().attribute);
    argument.onLeaveCallback = [this](bool) { ShowUnit(); };
    SceneManager::OpenAbove(std::move(argument));
}

void MyPageView::ChooseZur()
{
    ZurListSceneArgument argument;
    argument.transitionType = ZurListTransitionType::FromMyPage;
    argument.unloadSceneCallback = [this](bool) { ShowUnit(); };
    SceneManager::OpenAbove(std::move(argument));
}

void MyPageView::ChooseWeapon()
{
    WeaponListSceneArgument argument;
    argument.prevScene = Scenes::Mypage_MyPage;
    argument.zurId = RuntimeData::Instance()->userStatus->unitZurId;
    argument.unloadSceneCallback = [this](bool) { ShowUnit(); };
    SceneManager::OpenAbove(std::move(argument));
}

void MyPageView::ShowStatus(int64_t pilotId, CharacterType type)
{
    if (pilotId == 0)
        return;
    SoundUtility::PlaySE(type == CharacterType::Support ? SEType::Touch : SEType::Open);
    CharacterParameterSceneArgument argument;
    argument.fromScene = Scenes::Mypage_MyPage;
    argument.characterType = type;
    argument.characterId = pilotId;
    argument.unloadSceneCallback = [this](bool) { ShowUnit(); };
    SceneManager::OpenAbove(std::move(argument));
}

void MyPageView::ShowZurStatus()
{
    auto const zurId = RuntimeData::Instance()->userStatus->unitZurId;
    if (zurId == 0)
        return;
    SoundUtility::PlaySE(SEType::Open);
    ZurParameterSceneArgument argument;
    argument.prevScene = Scenes::Mypage_MyPage;
    argument.zurId = zurId;
    argument.unloadSceneCallback = [this](bool) { ShowUnit(); };
    SceneManager::OpenAbove(std::move(argument));
}

Task<> MyPageView::Follow()
{
    co_await FollowPlayer(player->userData);
    if (auto const told = UserData::Instance()->GetFollow(player->UserId()))
        player->userData = told;  // he has one follower more
    ShowProfile();
}

}
