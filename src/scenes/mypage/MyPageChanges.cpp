// What the player does on his page: he writes, chooses, follows and takes his data to another device.
#include "api/Api.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/mypage/MyPageScene.h"
#include "scenes/mypage/UnitPickWindow.h"
#include "ui/FollowOffer.h"

namespace ziz {

namespace {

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

}
