// The sounds of buttons, windows and screen actions, by kind.
#pragma once

#include "platform/Enum.h"
#include "platform/Event.h"

namespace ziz {

ENUM(SEType, None, Touch, Open, Confirm, Reject, Warning, HomeButton, BackButton, HelpButton, FilterButton, SortButton,
     SortOrderButton, ChangeIconSizeButton, Lock, Unlock, Reinforcement, ZurAnimation, ZurReroll, ZurEquipWeapon,
     ZurDisassembly, OpenWeaponParameter, OpenShopTop, OpenShop, PurchaseCompleted)

ENUM(BGMType, None, Gacha, Shop, Hangar)

namespace SoundUtility {

/// The sound player listens.
inline Event<SEType> onPlaySE;

void PlaySE(SEType type);
void PlayBGM(BGMType type);

/// The control that was pressed does nothing now, so that it doesn't click either.
void KeepSilent();

/// Whether something was heard in this frame, or nothing is to be.
bool HasPlayedSE();
/// What the sound player does.
void Play(SEType type);

// The drawing of new pilots. Rarities are numbers of `Rarity`.
void PlayGachaPerformanceSE(bool isPromotion, int rarity, bool isFirst);
void StopGachaPerformanceSE();
void PlayGachaAppearanceSE(int rarity);
void StopGachaAppearanceSE();
void PlayGachaAppearanceRaritySE(int rarity);
void PlayGachaResultSE(int rarity);

/// A pilot speaks. One of these voices at a time can be stopped.
void PlayGachaCV(int characterId);
/// `stage` is the pilot's new limit, from 2 to 5.
void PlayExceedLimitCV(int characterId, int stage);
void StopCV();
bool IsPlayGachaCV();

}

}
