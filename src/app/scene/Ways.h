// Ways to other screens, for whatever leads there: buttons, missions, banners, windows. Back leads to where the player was.
#pragma once

#include "app/scene/SceneManager.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "master/Enums.h"
#include "master/quest/Difficulty.h"

namespace ziz::Ways {

/// `Ways::To(argument)`, or `Ways::To<WarehouseSceneArgument>()`.
template <std::derived_from<SceneArgument> TArgument>
void To(TArgument argument)
{
    SceneManager::Open(std::move(argument), true);
}

template <std::derived_from<SceneArgument> TArgument>
void To()
{
    To(TArgument());
}

/// To the screen before, at last home.
void Back();
/// Above another screen a page gives way to it, else the player goes back.
void Back(SceneObject const& page);

/// It opens above the shown screen, which stays as it is. Who has come from the shop goes back to it.
void Shop(ShopTabType tab, int productId = 0);
/// Of an event; 0: the list of all exchange shops.
void Exchange(int eventId = 0);
/// 0: the main one.
void Gacha(int gachaId = 0);

void Quests(QuestType tab);
void SideStory(int titleId);
/// Its stages, or the page that tells of it.
void Event(int eventId, bool showsStages = true);
/// With its details.
void Stage(QuestType type, int stageId);
/// The first of the main quest that the player can play and hasn't cleared, else the last that he can play.
void NextStage(Difficulty difficulty);

}
