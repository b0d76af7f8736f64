// The game's screens.
#pragma once

#include "platform/Enum.h"

namespace Extensions {

ENUM(Scenes,
     Boot, Adventure, BackgroundRepeat, Battle,
     BattleResult_ActionPartResult, BattleResult_ActionPartResult_Item, BattleResult_ActionPartResult_Pirot, BattleResult_DamageReport,
     BootInformation, BossRush, CharacterDetail, Config,
     Development_BattleDevkit, Development_BattleStart, Development_DebugVuveror, Development_DebugInventory, Development_VelquinStart,
     Dictionary_DictionaryCharacter, Dictionary_DictionaryMemorize, Dictionary_DictionaryStory, Dictionary_DictionaryTop,
     Dictionary_DictionaryZur, Dictionary_DictionaryWeapon,
     Vuveror, Download, Event_Event, Event_EventTop, ExchangeShop_ExchangeShop, ExchangeShop_ExchangeShopTop, Expedition,
     FollowFollower_FollowFollower, FollowFollower_FollowFollowerSortie,
     Gacha_Gacha, Gacha_GachaDirection, Gacha_GachaPickupCharacter, Gacha_GachaResult, Help, Home,
     Hunger_CharacterLimitBreak, Hunger_CharacterList, Hunger_CharacterParameter, Hunger_HungerTop, Hunger_MemorizeList,
     Hunger_MemorizeParameter, Hunger_SkillReinforcement, Hunger_SupportCharacterList, Hunger_SupportCharacterParameter,
     Hunger_ZurLimitBreak, Hunger_ZurList, Hunger_ZurParameter, Hunger_WeaponList,
     LoginBonus_LoginBonus, LoginBonus_LoginBonusSlot, MailBox, Mission,
     Mypage_MyPage, Mypage_MyPageCharacterList, Mypage_MyPagePreview,
     Organize, Quest_CategoryTower, Quest_QuestTop, Quest_StageSelect, Recycle, RecycleZUR, Shop, Simulation, Title, ZurDetail, Warehouse)

/// "Assets/Scenes/Gacha/GachaResult.scene": the part of a name before its first underscore is a folder.
std::string ScenePath(Scenes scene);

/// The one that a screen belongs to, and would lead back to; itself for those that stand alone.
Scenes SceneAbove(Scenes scene);

}
