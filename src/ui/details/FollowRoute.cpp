#include "ui/details/FollowRoute.h"

#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "app/scene/argument/ExchangeShopSceneArgument.h"
#include "app/scene/argument/ExchangeShopTopSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/MailBoxSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/WindowUtility.h"
#include "data/system/SystemModel.h"
#include "master/quest/QuestStage.h"
#include "master/shop/Billing.h"

namespace ziz {

using data::rt::Route;

namespace {

template <class TArgument>
void Go(TArgument argument)
{
    SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open(std::move(argument));
}

/// Opens the screen and the stage's details there.
template <class TArgument>
void GoToStage(TArgument argument, QuestType type, int stageId)
{
    argument.onPrepareCallback = [type, stageId] {
        if (auto* pages = SceneManager::Instance().GetViewModel<StagePages>())
            pages->OpenStage(type, stageId);
    };
    Go(std::move(argument));
}

template <QuestType type>
void GoToQuests(Route const& route)
{
    QuestTopSceneArgument argument;
    argument.firstOpenTab = type;
    GoToStage(std::move(argument), type, route.id);
}

void GoToMainStage(Route const& route)
{
    StageSelectSceneArgument argument;
    argument.chapterId = Master::OrDefault(Master::QuestStageMaster::GetById(route.id)).chapterId;
    GoToStage(std::move(argument), QuestType::Main, route.id);
}

void GoToEvent(Route const& route)
{
    auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(route.id));
    EventSceneArgument argument;
    argument.eventId = stage.eventId;
    argument.showListPage = true;
    argument.selectedDifficulty = Difficulty(stage.difficulty);
    GoToStage(std::move(argument), QuestType::Event, route.id);
}

void GoToGacha(Route const& route)
{
    GachaSceneArgument argument;
    argument.gachaId = route.id;
    Go(std::move(argument));
}

void GoToEventShop(Route const& route)
{
    ExchangeShopSceneArgument argument;
    argument.eventId = route.id;
    Go(std::move(argument));
}

template <ShopTabType tab>
void GoToShop(Route const& route)
{
    ShopSceneArgument argument;
    argument.tabType = tab;
    if (tab == ShopTabType::SpecialPack)
        argument.subTabType = std::max(Master::OrDefault(Master::ShopPackProductMaster::GetById(route.id)).specialTabId - 1, 0);
    Go(std::move(argument));
}

struct Place
{
    std::string_view name;
    void (*go)(Route const&);
};

Place PlaceOf(ObtainKind kind)
{
    switch (kind)
    {
    case ObtainKind::Reward:
    case ObtainKind::Drop: return {"ステージ詳細画面", GoToMainStage};
    case ObtainKind::TicketReward:
    case ObtainKind::TicketDrop: return {"クエストトップ画面", GoToQuests<QuestType::Ticket>};
    case ObtainKind::HiveReward:
    case ObtainKind::HiveDrop: return {"ハイブ画面", GoToQuests<QuestType::Hive>};
    case ObtainKind::EventReward:
    case ObtainKind::EventDrop: return {"イベントステージ詳細画面", GoToEvent};
    case ObtainKind::Gacha: return {"召集画面", GoToGacha};
    case ObtainKind::EventExchange: return {"ポイント交換ショップ", GoToEventShop};
    case ObtainKind::Exchange: return {"ポイント交換ショップ", [](Route const&) { Go(ExchangeShopTopSceneArgument()); }};
    case ObtainKind::Distribution: return {"メールボックス画面", [](Route const&) { Go(MailBoxSceneArgument()); }};
    case ObtainKind::MoneyPurchase: return {"ショップ画面", GoToShop<ShopTabType::Money>};
    case ObtainKind::PurchaseSpecialPack: return {"ショップ画面", GoToShop<ShopTabType::SpecialPack>};
    default: return {"ショップ画面", GoToShop<ShopTabType::Pack>};
    }
}

bool IsShop(ObtainKind kind)
{
    return kind == ObtainKind::Purchase || kind == ObtainKind::MoneyPurchase || kind == ObtainKind::PurchaseSpecialPack;
}

}

Task<bool> MayFollow(Route route)
{
    if (IsShop(route.kind) && SystemModel::Instance().isShopMaintenance)
    {
        co_await WindowUtility::Show(Notice::ShopMaintenance);
        co_return false;
    }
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

void Follow(Route const& route)
{
    DialogManager::Instance().ForceCloseAllWindows();
    PlaceOf(route.kind).go(route);
}

}
