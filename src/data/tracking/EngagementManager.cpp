#include "data/tracking/EngagementManager.h"

#include "data/local/UserConfigData.h"
#include "data/quest/VuverorData.h"
#include "data/runtime/MissionData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "data/user/UserData.h"
#include "framework/settings/Config.h"
#include "framework/store/LocalDataModel.h"
#include "master/quest/QuestStage.h"
#include "master/shop/Gacha.h"
#include "utility/PlatformUtility.h"

namespace ziz::Tracking {

namespace {

/// The side stories that are counted, by their titles' ids.
constexpr std::pair<int, std::string_view> sideStories[] = {{100, "vuveror_vovevov"}, {200, "vuveror_zidoriz"}, {300, "vuveror_dudirad"}};

/// What a player has not done yet when he begins.
constexpr std::string_view firstActions[] = {
    "is_zur_skill_up", "is_character_exceed_limit", "is_zur_exceed_limit", "is_character_skill_up", "is_expedition", "is_purchase",
    "is_stamina_regain", "is_money_collect", "is_expedition_all", "is_character_exp_charge", "is_pack_purchase"};

constexpr std::pair<MissionType, std::string_view> missionLists[] = {
    {MissionType::Daily, "daily"}, {MissionType::Weekly, "weekly"}, {MissionType::Onetime, "main"},
    {MissionType::Beginner, "beginner"}, {MissionType::Event, "event"}};

}

void EngagementManager::OnCreate()
{
    isInitialized = HasKey(&KeyInfo::engagementSdkToken);
    SetUserProfile("os_type", std::string(PlatformUtility::GetPlatformName()));
    SetUserProfile("app_version", Version::Instance().applicationVersion);
    SetUserProfile("is_device_notification_enable", true);
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) { Update(changed); });
}

void EngagementManager::Track(std::string eventName, std::map<std::string, std::string> properties)
{
    if (isInitialized)
        Modules::EventLog::Write(EventLine{.service = "engagement", .event = std::move(eventName), .properties = std::move(properties)});
}

void EngagementManager::UserAdd()
{
    for (auto action : firstActions)
        SetUserProfile(std::string(action), false);
}

/// It may be somebody else than before.
void EngagementManager::Login()
{
    profile.clear();
    SetUserProfile("is_tutorial_end", TutorialManager::Instance().IsEnd());
}

void EngagementManager::TutorialEnd()
{
    SetUserProfile("is_tutorial_end", true);
    Track("[Push]tutorial_end");
}

void EngagementManager::BattleFinish(bool isWin, LocalData::UserIngameData::Quest const& quest)
{
    if (!isWin)
        return Track("[Display]battle_result_lose");

    auto const now = ServerClock::NetworkDate();
    if (quest.type == QuestType::Main)
    {
        SetUserProfile("last_main_quest_stage_id", quest.stageId);
        SetUserProfile("last_main_quest_date", now);
        Track("[Push]quest_main_stage_clear", {{"quest_stage_id", fmt::to_string(quest.stageId)}});
        bool const isHard = Master::OrDefault(Master::QuestStageMaster::GetById(quest.stageId)).difficulty == 2;
        if (isHard)
            SetUserProfile("is_hard_mode", true);
        Track(isHard ? "[Push]quest_main_stage_clear_hard" : "[Push]quest_main_stage_clear_normal");
    }
    if (quest.type == QuestType::Ticket)
    {
        SetUserProfile("last_ticket_quest_date", now);
        Track("[Push]quest_ticket_clear");
    }
    if (quest.type == QuestType::Material)
    {
        SetUserProfile("last_daily_quest_date", now);
        Track("[Push]quest_daily_clear");
    }
    if (!TutorialManager::Instance().IsEnd())
        Track("[Push]tutorial_quest");
}

void EngagementManager::GachaDraw(int gachaId, int gachaCount)
{
    auto const& gacha = Master::OrDefault(Master::GachaMaster::GetById(gachaId));
    if (gacha.gachaItemType == GachaItemType::ZurGacha)
        Track("[Push]gacha_zur_draw");
    if (gacha.gachaItemType == GachaItemType::CharacterGacha)
    {
        Track("[Push]gacha_draw");
        if (gachaCount == 10 || gachaCount == 1)
            Track(fmt::format("[Push]gacha_draw_{}", gachaCount));
    }
    if (gacha.IsPickup())
        Track("[Push]pickup_gacha_draw");
    if (!TutorialManager::Instance().IsEnd())
        Track("[Push]tutorial_gacha");
}

void EngagementManager::MissionReceive(std::optional<MissionType> type)
{
    for (auto const& [each, name] : missionLists)
        if (!type || *type == each)
            Track(fmt::format("[Push]mission_{}_complete", name));
}

void EngagementManager::Bought(std::string_view sku)
{
    constexpr std::string_view named[] = {"beginner_pack1", "beginner_pack2", "beginner_pack3", "beginner_pack4",
                                          "subscription1", "subscription2", "subscription3"};
    for (auto name : named)
        if (sku == fmt::format("{}.{}", Config::skuPrifix, name))
            Track(fmt::format("[Push]buy_{}", name));
    SetUserProfile("is_purchase", true);
    Track("[Push]buy_complete");
}

void EngagementManager::Update(PlayerParts changed)
{
    if (!isInitialized || !RuntimeData::Instance())
        return;
    if (changed.Has(PlayerPart::Status))
        UserStatusUpdate();
    if (changed.Has(PlayerPart::Items))
        ItemDataUpdate();
    if (changed.Has(PlayerPart::Missions))
        MissionDataUpdate();
    if (changed.Has(PlayerPart::Shops))
        SubscriptionUpdate();
    NotificationUpdate();
}

void EngagementManager::UserStatusUpdate()
{
    auto const& status = RuntimeData::Instance()->userStatus;
    SetUserProfile("user_id", status->playerId);
    if (!status->playerId.empty())
        SetUserProfile("flag", status->playerId.back() & 1);
    SetUserProfile("player_level", status.playerLevel());
    SetUserProfile("staff_character", status->playerStaffId);
    SetUserProfile("total_login_day_count", status->loginTotalDays);
    SetUserProfile("dia_free", status->diaFree);
    SetUserProfile("dia_paid", status->diaPaid);
    SetUserProfile("follower_count", status->followerCount);
    SetUserProfile("follow_count", status->followCount);
}

void EngagementManager::NotificationUpdate()
{
    auto const options = LocalDataModel::Get<LocalData::UserConfigData>();
    SetUserProfile("is_notification_expedition", options->notifiyExpedition);
    SetUserProfile("is_notification_stamina", options->notifiyStamina);
    SetUserProfile("is_notification_money_deposit", options->notifiyMoneyDeposit);
}

void EngagementManager::ItemDataUpdate()
{
    for (auto const& [id, name] : sideStories)
        if (auto const* title = Master::VuverorTitleMaster::GetById(id))
            SetUserProfile(fmt::format("{}_key_count", name), RuntimeData::Instance()->itemData.getItemNum(title->useItemId));
}

void EngagementManager::VuverorDataUpdate()
{
    auto const* runtime = RuntimeData::Instance();
    if (!runtime)
        return;
    SetUserProfile("vuveror_count", int(runtime->vuverorData.GetReleasedTitle().size()));
    for (auto const& [id, name] : sideStories)
        if (auto const* title = runtime->vuverorData.GetVuverorTitleData(id))
            SetUserProfile(fmt::format("{}_episode_count", name), int(title->GetUnlockableChapters().size()));
}

void EngagementManager::MissionDataUpdate()
{
    for (auto const& [type, name] : missionLists)
    {
        auto const missions = data::rt::MissionsOf(type);
        SetUserProfile(fmt::format("mission_{}_clear_count", name), int(std::ranges::count_if(missions, &data::rt::Mission::isAchieved)));
    }
}

void EngagementManager::SubscriptionUpdate()
{
    constexpr std::string_view counted[] = {"subscription1", "subscription2", "subscription3"};
    for (auto const& contract : UserData::Instance()->userShopSubscriptionData.data)
        if (std::ranges::count(counted, contract->productId) > 0)
            SetUserProfile(contract->productId + "_status", std::string(contract->isContract ? "購入" : contract->isCanceled ? "解約" : "未購入"));
}

}
