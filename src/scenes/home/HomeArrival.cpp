#include "scenes/home/HomeArrival.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "api/ProfileApi.h"
#include "api/SyncApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/BackgroundRepeatSceneArgument.h"
#include "app/scene/argument/LoginBonusSlotSceneArgument.h"
#include "data/local/UserLoginbonusData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/system/TutorialManager.h"
#include "framework/store/LocalDataModel.h"
#include "master/text/LoginBonus.h"
#include "master/text/SlotLoginBonus.h"
#include "scenes/gacha/LateDraw.h"

namespace ziz {

namespace {

template <class Bonuses>
bool HasUnseen(std::vector<int> const& seen)
{
    auto const now = ServerClock::NetworkDate();
    return Bonuses::First([&](auto const& bonus) {
        return bonus.StartDate() <= now && now <= bonus.EndDate() && std::ranges::count(seen, bonus.id) == 0;
    });
}

/// Takes the place of the transition that is opening home. False if the game has no such screen.
template <class TArgument>
bool OpenInstead(TArgument argument)
{
    if (!Modules::Scene::IsRegistered(*argument.Identifier()))
        return false;
    SceneManager::Instance().TransitionCancel();
    SceneManager::Open(std::move(argument), true);
    return true;
}

/// What it brings lies in the present box, whether a screen shows it or not.
Task<bool> ShowsLoginBonus()
{
    auto& api = Api<ItemApi>();
    auto const seen = LocalDataModel::Get<LocalData::UserLoginbonusData>();
    bool const isNewDay = api.CanReceiveTodayLoginBonus(), isNewSlotDay = api.CanReceiveTodayLoginBonusSlot();
    bool const isDue = isNewDay || isNewSlotDay || HasUnseen<Master::LoginBonusMaster>(seen->lastLoginBonusIds) ||
                       HasUnseen<Master::SlotLoginBonusMaster>(seen->lastLoginBonusSlotIds);
    if (!isDue || !TutorialManager::Instance().IsEnd())
        co_return false;
    if (isNewDay)
        seen->ClearIds();
    if (isNewSlotDay)
        seen->ClearSlotIds();

    auto const received = co_await api.LoginBonus();
    if (!received || !presentsLoginBonuses)
        co_return false;
    LoginBonusSlotSceneArgument slot;
    slot.viewMode = LoginBonusViewMode::RewardReceive;
    slot.received = received->loginBonusResults;
    if (!received->slotLoginBonusResults.empty() && OpenInstead(std::move(slot)))
        co_return true;
    LoginBonusSceneArgument sheets;
    sheets.viewMode = LoginBonusViewMode::RewardReceive;
    sheets.received = received->loginBonusResults;
    co_return !sheets.received.empty() && OpenInstead(std::move(sheets));
}

}

Task<bool> GoesElsewhereFirst()
{
    bool const showsBonus = co_await ShowsLoginBonus();
    if (showsBonus)
        co_return true;
    auto const late = co_await LateDraw::Find();
    if (late)
        co_return OpenInstead(*late);
    if (RuntimeData::Instance()->backgroundRepeatData.state < data::rt::BackgroundRepeatState::RepeatStart)
        co_return false;
    BackgroundRepeatSceneArgument argument;
    argument.fromScene = Scenes::Home;
    argument.bgmMasterId = Sounds::Bgm_TacticsStory;
    co_return OpenInstead(std::move(argument));
}

Task<> UpdateHome(unsigned flags)
{
    auto const campaigns = Api<ProfileApi>().CampaignInfo(flags);
    co_await Api<SyncApi>().UpdateHome(flags);
    co_await campaigns;
}

}
