#include "scenes/missions/MissionWays.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/CharacterListSceneArgument.h"
#include "app/scene/argument/DictionaryCharacterSceneArgument.h"
#include "app/scene/argument/DictionaryWeaponSceneArgument.h"
#include "app/scene/argument/DictionaryZurSceneArgument.h"
#include "app/scene/argument/ExpeditionSceneArgument.h"
#include "app/scene/argument/FollowFollowerSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/scene/argument/MissionSceneArgument.h"
#include "app/scene/argument/RecycleSceneArgument.h"
#include "app/scene/argument/WarehouseSceneArgument.h"
#include "app/scene/argument/ZurListSceneArgument.h"
#include "app/window/WindowUtility.h"
#include "data/quest/HiveData.h"
#include "data/system/SystemModel.h"
#include "scenes/ResumeQuest.h"

namespace ziz {

void OpenWay(Master::MissionRecord const& mission)
{
    auto const toQuests = [](QuestType tab) { GoToQuests([tab] { Ways::Quests(tab); }).Forget(); };
    auto const toNextStage = [](Difficulty difficulty) { GoToQuests([difficulty] { Ways::NextStage(difficulty, WayBack::Before); }).Forget(); };
    auto const& system = SystemModel::Instance();
    switch (mission.sceneKind)
    {
        using enum MissionSceneKind;
    case None: return;
    case Home: return SceneManager::Open<HomeSceneArgument>();
    case Warehouse: return Ways::To<WarehouseSceneArgument>();
    case Gacha:
    case Recruitment: return Ways::Gacha(0, WayBack::Home);
    case EventGacha: return Ways::Gacha(mission.sceneParam, WayBack::Home);
    case QuestTop: return toQuests(QuestType::Main);
    case NormalQuest: return toNextStage(Difficulty::Normal);
    case HardQuest: return toNextStage(Difficulty::Hard);
    case DailyQuest: return toQuests(QuestType::Material);
    case TicketQuest: return toQuests(QuestType::Ticket);
    case Character: return Ways::To<CharacterListSceneArgument>();
    case Zur: return Ways::To<ZurListSceneArgument>();
    case Follow: return Ways::To(FollowFollowerSceneArgument(), WayBack::Before);
    case ShopIngot: return Ways::Shop(ShopTabType::Diamond, 0, WayBack::Home);
    case ShopPack: return Ways::Shop(ShopTabType::Pack, 0, WayBack::Home);
    case ShopUtility: return Ways::Shop(ShopTabType::Utility, 0, WayBack::Home);
    case ShopItem: return Ways::Shop(ShopTabType::Money, 0, WayBack::Home);
    case EventExchange: return Ways::Exchange(mission.eventId);
    case EventQuestTop: return Ways::Event(mission.eventId, true, WayBack::Here);
    case Expedition: return Ways::To<ExpeditionSceneArgument>();
    case Recycle: return Ways::To<RecycleSceneArgument>();
    case DictionaryChara: return Ways::To<DictionaryCharacterSceneArgument>();
    case DictionaryZur: return Ways::To<DictionaryZurSceneArgument>();
    case DictionaryWeapon: return Ways::To<DictionaryWeaponSceneArgument>();
    case Mission: return Ways::To<MissionSceneArgument>();
    case Vuveror:
        if (!system.isVuverorMaintenance && !system.isReview)
            Ways::Quests(QuestType::RavozudUelected);
        return;
    case Hive:
        if (data::rt::HiveData::IsUnlockHive())
            return Ways::Quests(QuestType::Hive, WayBack::Home);
        return WindowUtility::Show(Notice::TowersLocked).Forget();
    }
}

}
