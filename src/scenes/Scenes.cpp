#include "scenes/Scenes.h"

#include "app/scene/ScreenContracts.h"
#include "framework/scene/SceneLoader.h"
#include "scenes/ResumeQuest.h"
#include "scenes/battle/BattleScene.h"
#include "scenes/boot/BootScene.h"
#include "scenes/boot_information/BootInformationScene.h"
#include "scenes/bossrush/BossRushScene.h"
#include "scenes/collection/CollectionScenes.h"
#include "scenes/collection/StoryCollectionScene.h"
#include "scenes/download/DownloadScene.h"
#include "scenes/event/EventScene.h"
#include "scenes/event/EventTopScene.h"
#include "scenes/exchange/ExchangeShopScene.h"
#include "scenes/exchange/ExchangeShopTopScene.h"
#include "scenes/expedition/ExpeditionScene.h"
#include "scenes/friends/FriendScene.h"
#include "scenes/friends/MercenaryScene.h"
#include "scenes/gacha/GachaDirectionScene.h"
#include "scenes/gacha/GachaResultScene.h"
#include "scenes/gacha/GachaScene.h"
#include "scenes/gacha/PickupScene.h"
#include "scenes/growth/LimitBreakScene.h"
#include "scenes/growth/SkillScene.h"
#include "scenes/hangar/HungerTopScene.h"
#include "scenes/hangar/PilotListScenes.h"
#include "scenes/hangar/WeaponListScene.h"
#include "scenes/hangar/ZurListScene.h"
#include "scenes/help/HelpScene.h"
#include "scenes/home/HomeScene.h"
#include "scenes/login_bonus/LoginBonusScene.h"
#include "scenes/login_bonus/SlotScene.h"
#include "scenes/missions/MissionScene.h"
#include "scenes/mypage/MyPageScene.h"
#include "scenes/mypage/PictureListScene.h"
#include "scenes/mypage/PreviewScene.h"
#include "scenes/organize/OrganizeScene.h"
#include "scenes/presents/PresentsScene.h"
#include "scenes/profile/PilotProfileScene.h"
#include "scenes/profile/ZurProfileScene.h"
#include "scenes/quest/CategoryTowerScene.h"
#include "scenes/quest/QuestTopScene.h"
#include "scenes/quest/StageSelectScene.h"
#include "scenes/recycle/FragmentScene.h"
#include "scenes/recycle/RecycleScene.h"
#include "scenes/repeat/BackgroundRepeatScene.h"
#include "scenes/result/BattleResultScene.h"
#include "scenes/result/DamageReportScene.h"
#include "scenes/result/ItemResultScene.h"
#include "scenes/result/PilotResultScene.h"
#include "scenes/settings/SettingsScene.h"
#include "scenes/shop/ShopScene.h"
#include "scenes/simulation/SimulationScene.h"
#include "scenes/story/AdventureScene.h"
#include "scenes/story/StoryLauncher.h"
#include "scenes/story/side/VuverorScene.h"
#include "scenes/title/TitleScene.h"
#include "scenes/unit/PilotPageScene.h"
#include "scenes/unit/ZurPageScene.h"
#include "scenes/warehouse/WarehouseScene.h"

namespace ziz {

void RegisterScenes()
{
    mayGoToQuests = MayLeaveInterruptedQuest;
    using Modules::Scene::RegisterScene;
    RegisterScene<AdventureScene>(Scenes::Adventure);
    RegisterScene<BackgroundRepeatScene>(Scenes::BackgroundRepeat);
    RegisterScene<BattleResultScene>(Scenes::BattleResult_ActionPartResult);
    RegisterScene<BattleScene>(Scenes::Battle);
    RegisterScene<BootInformationScene>(Scenes::BootInformation);
    RegisterScene<BootScene>(Scenes::Boot);
    RegisterScene<BossRushScene>(Scenes::BossRush);
    RegisterScene<CategoryTowerScene>(Scenes::Quest_CategoryTower);
    RegisterScene<CharacterLimitBreakScene>(Scenes::Hunger_CharacterLimitBreak);
    RegisterScene<CharacterListScene>(Scenes::Hunger_CharacterList);
    RegisterScene<CollectionMenuScene>(Scenes::Dictionary_DictionaryTop);
    RegisterScene<DamageReportScene>(Scenes::BattleResult_DamageReport);
    RegisterScene<DownloadScene>(Scenes::Download);
    RegisterScene<EventScene>(Scenes::Event_Event);
    RegisterScene<EventTopScene>(Scenes::Event_EventTop);
    RegisterScene<ExchangeShopScene>(Scenes::ExchangeShop_ExchangeShop);
    RegisterScene<ExchangeShopTopScene>(Scenes::ExchangeShop_ExchangeShopTop);
    RegisterScene<ExpeditionScene>(Scenes::Expedition);
    RegisterScene<FragmentScene>(Scenes::RecycleZUR);
    RegisterScene<FriendScene>(Scenes::FollowFollower_FollowFollower);
    RegisterScene<GachaDirectionScene>(Scenes::Gacha_GachaDirection);
    RegisterScene<GachaPickupCharacterScene>(Scenes::Gacha_GachaPickupCharacter);
    RegisterScene<GachaResultScene>(Scenes::Gacha_GachaResult);
    RegisterScene<GachaScene>(Scenes::Gacha_Gacha);
    RegisterScene<HelpScene>(Scenes::Help);
    RegisterScene<HomeScene>(Scenes::Home);
    RegisterScene<HungerTopScene>(Scenes::Hunger_HungerTop);
    RegisterScene<ItemResultScene>(Scenes::BattleResult_ActionPartResult_Item);
    RegisterScene<LoginBonusScene>(Scenes::LoginBonus_LoginBonus);
    RegisterScene<SlotScene>(Scenes::LoginBonus_LoginBonusSlot);
    RegisterScene<MercenaryScene>(Scenes::FollowFollower_FollowFollowerSortie);
    RegisterScene<MissionScene>(Scenes::Mission);
    RegisterScene<MyPageScene>(Scenes::Mypage_MyPage);
    RegisterScene<OrganizeScene>(Scenes::Organize);
    RegisterScene<PictureListScene>(Scenes::Mypage_MyPageCharacterList);
    RegisterScene<PilotCollectionScene>(Scenes::Dictionary_DictionaryCharacter);
    RegisterScene<PilotPageScene>(Scenes::Hunger_CharacterParameter);
    RegisterScene<PilotProfileScene>(Scenes::CharacterDetail);
    RegisterScene<PilotResultScene>(Scenes::BattleResult_ActionPartResult_Pirot);
    RegisterScene<PresentsScene>(Scenes::MailBox);
    RegisterScene<PreviewScene>(Scenes::Mypage_MyPagePreview);
    RegisterScene<QuestTopScene>(Scenes::Quest_QuestTop);
    RegisterScene<RecycleScene>(Scenes::Recycle);
    RegisterScene<SettingsScene>(Scenes::Config);
    RegisterScene<ShopScene>(Scenes::Shop);
    RegisterScene<SimulationScene>(Scenes::Simulation);
    RegisterScene<SkillScene>(Scenes::Hunger_SkillReinforcement);
    RegisterScene<StageSelectScene>(Scenes::Quest_StageSelect);
    RegisterScene<SupportCharacterListScene>(Scenes::Hunger_SupportCharacterList);
    RegisterScene<StoryCollectionScene>(Scenes::Dictionary_DictionaryStory);
    RegisterScene<StoryLauncherScene>(Scenes::Development_VelquinStart);
    RegisterScene<PilotPageScene>(Scenes::Hunger_SupportCharacterParameter);
    RegisterScene<TitleScene>(Scenes::Title);
    RegisterScene<VuverorScene>(Scenes::Vuveror);
    RegisterScene<WarehouseScene>(Scenes::Warehouse);
    RegisterScene<WeaponCollectionScene>(Scenes::Dictionary_DictionaryWeapon);
    RegisterScene<WeaponListScene>(Scenes::Hunger_WeaponList);
    RegisterScene<ZurCollectionScene>(Scenes::Dictionary_DictionaryZur);
    RegisterScene<ZurLimitBreakScene>(Scenes::Hunger_ZurLimitBreak);
    RegisterScene<ZurListScene>(Scenes::Hunger_ZurList);
    RegisterScene<ZurPageScene>(Scenes::Hunger_ZurParameter);
    RegisterScene<ZurProfileScene>(Scenes::ZurDetail);
}

}
