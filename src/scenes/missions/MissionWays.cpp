#include "scenes/missions/MissionWays.h"

#include "app/scene/SceneManager.h"
#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/DictionaryCharacterSceneArgument.h"
#include "app/scene/argument/DictionaryWeaponSceneArgument.h"
#include "app/scene/argument/DictionaryZurSceneArgument.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "app/scene/argument/ExchangeShopSceneArgument.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "app/scene/argument/FollowFollowerSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/scene/argument/MissionSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "app/scene/argument/WarehouseSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "app/window/WindowUtility.h"
#include "data/quest/QuestMainData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "scenes/ResumeQuest.h"

namespace ziz {

namespace {

void OpenGacha(int gachaId)
{
    SceneManager::Instance().ClearTransitionHistory();
    GachaSceneArgument argument;
    argument.gachaId = gachaId;
    SceneManager::Open(std::move(argument));
}

void OpenShop(ShopTabType tab)
{
    if (SystemModel::Instance().isShopMaintenance)
        return WindowUtility::Show(Notice::ShopClose).Forget();
    SceneManager::Instance().ClearTransitionHistory();
    ShopSceneArgument argument;
    argument.tabType = tab;
    argument.fromScene = Scenes::Mission;
    SceneManager::Open(std::move(argument));
}

void OpenQuests(QuestType type)
{
    QuestTopSceneArgument argument;
    argument.firstOpenTab = type;
    SceneManager::Open(std::move(argument), true);
}

Task<> OpenQuestsIfFree(QuestType type)
{
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (isFree)
        OpenQuests(type);
}

/// The first that the player hasn't cleared, else the last.
std::shared_ptr<data::rt::QuestStage> StageToPlay(Difficulty difficulty)
{
    std::shared_ptr<data::rt::QuestStage> last;
    for (auto const& stage : RuntimeData::Instance()->questMainData.stages)
        if (stage->master.difficulty == int(difficulty))
        {
            last = stage;
            if (!stage->cleared())
                break;
        }
    return last;
}

Task<> OpenStage(Difficulty difficulty)
{
    auto const stage = StageToPlay(difficulty);
    if (!stage)
        co_return;
    StageSelectSceneArgument argument;
    argument.onPrepareCallback = [id = stage->questId()] {
        if (auto* stages = SceneManager::Instance().GetViewModel<StagePages>())
            stages->OpenStage(QuestType::Main, id);
    };
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (isFree)
        SceneManager::Open(std::move(argument));
}

template <class TArgument>
void OpenEncyclopedia()
{
    TArgument argument;
    argument.fromScene = Scenes::Mission;
    SceneManager::OpenAbove(std::move(argument));
}

void OpenPilots()
{
    CharacterListSceneArgument argument;
    argument.fromScene = Scenes::Hunger_HungerTop;
    SceneManager::Open(std::move(argument), true);
}

void OpenEvent(int eventId)
{
    EventSceneArgument argument;
    argument.eventId = eventId;
    argument.showListPage = true;
    argument.fromScene = Scenes::Mission;
    SceneManager::Open(std::move(argument), true);
}

std::function<void(bool)> IfChanged(std::function<void()> action)
{
    return [action = std::move(action)](bool isChanged) {
        if (isChanged)
            action();
    };
}

void OpenZurs(std::function<void()> onReturn)
{
    ZurListSceneArgument argument;
    argument.transitionType = ZurListTransitionType::FromMission;
    argument.unloadSceneCallback = IfChanged(std::move(onReturn));
    SceneManager::OpenAbove(std::move(argument));
}

void OpenRecycling(std::function<void()> onReturn)
{
    RecycleSceneArgument argument;
    argument.fromScene = Scenes::Mission;
    argument.onLeaveCallback = IfChanged(std::move(onReturn));
    SceneManager::OpenAbove(std::move(argument));
}

void OpenExpeditions(std::function<void()> onReturn)
{
    ExpeditionSceneArgument argument;
    argument.fromScene = Scenes::Mission;
    argument.onLeaveCallback = std::move(onReturn);
    SceneManager::OpenAbove(std::move(argument));
}

void OpenExchange(int eventId, std::function<void()> onReturn)
{
    ExchangeShopSceneArgument argument;
    argument.eventId = eventId;
    argument.fromScene = Scenes::Mission;
    argument.onLeaveCallback = std::move(onReturn);
    SceneManager::OpenAbove(std::move(argument));
}

}

void OpenWay(Master::MissionRecord const& mission, std::function<void()> onReturn)
{
    auto const& system = SystemModel::Instance();
    int const mainGacha = RuntimeData::Instance()->gachaData.MainGachaId();
    switch (mission.sceneKind)
    {
        using enum MissionSceneKind;
    case None: return;
    case Home: return SceneManager::Open<HomeSceneArgument>({}, true);
    case Warehouse: return SceneManager::Open<WarehouseSceneArgument>({}, true);
    case Gacha: return OpenGacha(mainGacha);
    case EventGacha: return OpenGacha(mission.sceneParam ? mission.sceneParam : mainGacha);
    case Recruitment: return OpenGacha(-1);
    case QuestTop: return OpenQuestsIfFree(QuestType::Main).Forget();
    case NormalQuest: return OpenStage(Difficulty::Normal).Forget();
    case HardQuest: return OpenStage(Difficulty::Hard).Forget();
    case DailyQuest: return OpenQuestsIfFree(QuestType::Material).Forget();
    case TicketQuest: return OpenQuestsIfFree(QuestType::Ticket).Forget();
    case Character: return OpenPilots();
    case Zur: return OpenZurs(std::move(onReturn));
    case Follow: return SceneManager::Open<FollowFollowerSceneArgument>();
    case ShopIngot: return OpenShop(ShopTabType::Diamond);
    case ShopPack: return OpenShop(ShopTabType::Pack);
    case ShopUtility: return OpenShop(ShopTabType::Utility);
    case ShopItem: return OpenShop(ShopTabType::Money);
    case EventExchange: return OpenExchange(mission.eventId, std::move(onReturn));
    case EventQuestTop: return OpenEvent(mission.eventId);
    case Expedition: return OpenExpeditions(std::move(onReturn));
    case Recycle: return OpenRecycling(std::move(onReturn));
    case DictionaryChara: return OpenEncyclopedia<DictionaryCharacterSceneArgument>();
    case DictionaryZur: return OpenEncyclopedia<DictionaryZurSceneArgument>();
    case DictionaryWeapon: return OpenEncyclopedia<DictionaryWeaponSceneArgument>();
    case Mission: return SceneManager::Open<MissionSceneArgument>({}, true);
    case Vuveror:
        if (!system.isVuverorMaintenance && !system.isReview)
            OpenQuests(QuestType::RavozudUelected);
        return;
    case Hive: return OpenQuests(QuestType::Hive);
    }
}

}
