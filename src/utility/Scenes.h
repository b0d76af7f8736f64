// The game's screens.
#pragma once

#include "Common.h"

#define SCENES(X) \
    X(Boot) X(Adventure) X(BackgroundRepeat) X(Battle) X(BattleResult_ActionPartResult) X(BattleResult_ActionPartResult_Item) \
    X(BattleResult_ActionPartResult_Pirot) X(BattleResult_DamageReport) X(BootInformation) X(BossRush) X(CharacterDetail) \
    X(Config) X(Development_BattleDevkit) X(Development_BattleStart) X(Development_DebugVuveror) X(Development_DebugInventory) \
    X(Development_VelquinStart) X(Dictionary_DictionaryCharacter) X(Dictionary_DictionaryMemorize) X(Dictionary_DictionaryStory) \
    X(Dictionary_DictionaryTop) X(Dictionary_DictionaryZur) X(Dictionary_DictionaryWeapon) X(Vuveror) X(Download) X(Event_Event) \
    X(Event_EventTop) X(ExchangeShop_ExchangeShop) X(ExchangeShop_ExchangeShopTop) X(Expedition) X(FollowFollower_FollowFollower) \
    X(FollowFollower_FollowFollowerSortie) X(Gacha_Gacha) X(Gacha_GachaDirection) X(Gacha_GachaPickupCharacter) \
    X(Gacha_GachaResult) X(Help) X(Home) X(Hunger_CharacterLimitBreak) X(Hunger_CharacterList) X(Hunger_CharacterParameter) \
    X(Hunger_HungerTop) X(Hunger_MemorizeList) X(Hunger_MemorizeParameter) X(Hunger_SkillReinforcement) \
    X(Hunger_SupportCharacterList) X(Hunger_SupportCharacterParameter) X(Hunger_ZurLimitBreak) X(Hunger_ZurList) \
    X(Hunger_ZurParameter) X(Hunger_WeaponList) X(LoginBonus_LoginBonus) X(LoginBonus_LoginBonusSlot) X(MailBox) X(Mission) \
    X(Mypage_MyPage) X(Mypage_MyPageCharacterList) X(Mypage_MyPagePreview) X(Organize) X(Quest_CategoryTower) X(Quest_QuestTop) \
    X(Quest_StageSelect) X(Recycle) X(RecycleZUR) X(Shop) X(Simulation) X(Title) X(ZurDetail) X(Warehouse)

namespace Extensions::Constants {

#define SCENE_VALUE(name) name,
enum class Scenes : int { SCENES(SCENE_VALUE) };
#undef SCENE_VALUE

std::string_view ToString(Scenes scene);

/// "Assets/Scenes/Gacha/GachaResult.scene": the part of a name before its first underscore is a folder.
std::string ScenePath(Scenes scene);

}

namespace Extensions {
using namespace Constants;
}
