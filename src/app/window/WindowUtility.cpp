#include "app/window/WindowUtility.h"

#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "framework/store/Storage.h"

namespace ziz::WindowUtility {

namespace {

enum class Place { Window, ErrorWindow, Toast };

struct NoticeText
{
    Notice notice;
    Place place;
    std::string_view text;
};

constexpr NoticeText notices[] = {
    {Notice::ShopMaintenance, Place::ErrorWindow, "ショップ機能はメンテナンス中です。\nご迷惑をおかけし、申し訳ございません。"},
    {Notice::ShopClosed, Place::ErrorWindow, "サービスの終了に伴い、\nショップ機能を停止しております。\n詳細はお知らせをご確認ください。"},
    {Notice::OmitItem, Place::Toast, "<size=40>CLOSED</size>\n現在、解放されていません。"},
    {Notice::NoZurSelected, Place::Toast, "機体を選択してください。"},
    {Notice::Locked, Place::Toast, "<size=40>locked</size>\nロックがかかっています。"},
    {Notice::ZurWithoutWeapon, Place::Window, "兵装を装備していない機体のため選択できません。"},
    {Notice::MaximumNumberOfFollows, Place::Window, "自身のフォロー数に空きがないため\nフォローすることができません。"},
    {Notice::MaximumNumberOfFollowers, Place::Window, "相手のフォロワー数に空きがないため\nフォローすることができませんでした。"},
    {Notice::AlreadyFollowed, Place::Window, "すでにフォロー済みです。"},
    {Notice::PossessionLimit, Place::Toast, "<size=40>upper limit</size>\n所持上限に達した内容をBOXに送りました。"},
    {Notice::StaminaRecovery, Place::Window, "燃料が上限を超えるため、使用できません。"},
    {Notice::AutoFormation, Place::Toast, "<size=28>preferential organization</size>\nおまかせで編成しました。"},
    {Notice::AutoRecycleSettingChange, Place::Toast, "<size=28>Setting change completed</size>\n次回以降、この設定を反映します"},
    {Notice::SquadIsOut, Place::Window, "出撃中のため、編成を変更できません。"},
    {Notice::TowersLocked, Place::Window, "ストーリー序章（NORMAL）を\nクリア後に解放されます。"}};

}

Task<> Show(Notice notice)
{
    auto const& [id, place, view] = *std::ranges::find(notices, notice, &NoticeText::notice);
    std::string text(view);
    if (place == Place::Toast)
        co_await DialogManager::Open<MomentaryMessageWindow>(std::move(text), 0);
    else if (place == Place::ErrorWindow)
        co_await DialogManager::OpenError<AttentionMessageType1Window>(std::move(text));
    else
        co_await Tell(std::move(text));
}

Task<> Tell(std::string text)
{
    co_await DialogManager::Open<AttentionMessageType1Window>(std::move(text));
}

Task<bool> ConfirmDownload(std::string reason, int64_t size)
{
    auto answer = co_await DialogManager::Open<DataUpdateMsgWindow>(std::move(reason), size);
    if (answer != WindowResult::Ok)
        co_return false;
    if (Storage::CheckFreeSpace(size))
        co_return true;

    LogWarning("storage:{}bytes, fileSize:{}bytes", Storage::GetFreeDiskSpace(), size);
    co_await Tell("空き容量が不足しています。\n\n端末のデータを削除してから\nもう一度お試しください。");
    co_return false;
}

}
