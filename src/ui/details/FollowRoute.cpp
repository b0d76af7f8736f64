#include "ui/details/FollowRoute.h"

#include "app/scene/ScreenContracts.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "app/window/CannedWindows.h"
#include "app/window/WindowUtility.h"
#include "data/system/SystemModel.h"
#include "platform/Log.h"

namespace ziz {

using data::rt::Route;

namespace {

template <QuestType type>
void GoToStage(Route const& route)
{
    Ways::Stage(type, route.id, WayBack::Home);
}

template <ShopTabType tab>
void GoToShop(Route const& route)
{
    Ways::Shop(tab, route.id, WayBack::Home);
}

/// Only who has looked into his item box comes back to it.
void GoToExchange(int eventId)
{
    bool const isFromItemBox = SceneManager::Instance().Current()->Identifier() == Scenes::Warehouse;
    Ways::Exchange(eventId, isFromItemBox ? WayBack::Here : WayBack::Home);
}

struct Place
{
    std::string_view name;
    void (*go)(Route const&);
    bool isQuest = false;
};

Place PlaceOf(ObtainKind kind)
{
    switch (kind)
    {
    case ObtainKind::Reward:
    case ObtainKind::Drop: return {"ステージ詳細画面", GoToStage<QuestType::Main>, true};
    case ObtainKind::MaterialReward:
    case ObtainKind::MaterialDrop: return {"クエストトップ画面", GoToStage<QuestType::Material>, true};
    case ObtainKind::TicketReward:
    case ObtainKind::TicketDrop: return {"クエストトップ画面", GoToStage<QuestType::Ticket>, true};
    case ObtainKind::HiveReward:
    case ObtainKind::HiveDrop: return {"ハイブ画面", [](Route const&) { Ways::Quests(QuestType::Hive); }};
    case ObtainKind::EventReward:
    case ObtainKind::EventDrop: return {"イベントステージ詳細画面", GoToStage<QuestType::Event>, true};
    case ObtainKind::ExpeditionReward: return {"遠征画面", [](Route const&) { Ways::To(ExpeditionSceneArgument(), WayBack::Home); }};
    case ObtainKind::MaterialGacha: return {"一般募集画面", [](Route const&) { Ways::Gacha(0, WayBack::Home); }};
    case ObtainKind::Gacha: return {"召集画面", [](Route const& route) { Ways::Gacha(route.id, WayBack::Home); }};
    case ObtainKind::EventExchange: return {"ポイント交換ショップ", [](Route const& route) { GoToExchange(route.id); }};
    case ObtainKind::Exchange: return {"ポイント交換ショップ", [](Route const&) { GoToExchange(0); }};
    case ObtainKind::Distribution: return {"メールボックス画面", [](Route const&) { Ways::To(MailBoxSceneArgument(), WayBack::Home); }};
    case ObtainKind::MoneyPurchase: return {"ショップ画面", GoToShop<ShopTabType::Money>};
    case ObtainKind::PurchaseSpecialPack: return {"ショップ画面", GoToShop<ShopTabType::SpecialPack>};
    default: return {"ショップ画面", GoToShop<ShopTabType::Pack>};
    }
}

bool IsShop(ObtainKind kind)
{
    return kind == ObtainKind::Purchase || kind == ObtainKind::MoneyPurchase || kind == ObtainKind::PurchaseSpecialPack;
}

/// What the player is about to do with his squads would be lost.
Task<bool> MayLeaveSquads(Route route)
{
    auto* squads = SceneManager::Instance().GetViewModel<Formation>();
    auto const pending = squads ? squads->WhatIsPending() : Formation::Pending::Nothing;
    if (pending == Formation::Pending::Nothing)
        co_return true;
    std::string_view const why = pending == Formation::Pending::Trial
        ? "フォロー/フォロワーのユニットを試用するための\n編成が行われています。"
        : "編成画面でユニットの配置変更モードになっています。";
    auto const question = fmt::format("{}\n\nユニットの配置変更と編成状態をキャンセルして\n{}に移動しますか？", why, PlaceOf(route.kind).name);
    auto const answer = co_await DialogManager::Open<AttentionMessageType2Window>(question);
    if (answer != WindowResult::Ok)
        co_return false;
    if (auto* stillThere = SceneManager::Instance().GetViewModel<Formation>())
        stillThere->OnChangeModeNormal();
    co_return true;
}

}

Task<bool> MayFollow(Route route)
{
    Log("LeadTo - {}", ToString(route.kind));
    SoundUtility::PlaySE(SEType::Confirm);
    if (IsShop(route.kind) && SystemModel::Instance().isShopMaintenance)
    {
        co_await WindowUtility::Show(Notice::ShopMaintenance);
        co_return false;
    }
    bool const mayLeave = co_await MayLeaveSquads(route);
    if (!mayLeave || !PlaceOf(route.kind).isQuest)
        co_return mayLeave;
    co_return co_await mayGoToQuests();
}

void Follow(Route const& route) { PlaceOf(route.kind).go(route); }

}
