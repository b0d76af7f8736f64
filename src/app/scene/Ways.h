// Ways to other screens, for whatever leads there: buttons, missions, banners, windows.
#pragma once

#include "app/scene/SceneManager.h"
#include "app/scene/argument/ShopSceneArgument.h"
#include "master/Enums.h"
#include "master/quest/Difficulty.h"

namespace ziz {

/// Where the back button of the screen that opens leads.
enum class WayBack
{
    Here,    ///< to the shown screen
    Before,  ///< to the one before it
    Home,    ///< home, from stages past the quests, and from events past their list
};

namespace Ways {

/// `Ways::To(argument)`, or `Ways::To<WarehouseSceneArgument>()`.
template <std::derived_from<SceneArgument> TArgument>
void To(TArgument argument, WayBack back = WayBack::Here)
{
    if (back == WayBack::Home)
        SceneManager::Instance().ClearTransitionHistory();
    SceneManager::Open(std::move(argument), back == WayBack::Here);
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

/// If back leads here, it opens above the shown screen, which stays as it is. Who has come from the shop goes back to it.
void Shop(ShopTabType tab, int productId = 0, WayBack back = WayBack::Here);
/// Of an event; 0: the list of all exchange shops.
void Exchange(int eventId = 0, WayBack back = WayBack::Here);
/// 0: the main one.
void Gacha(int gachaId = 0, WayBack back = WayBack::Here);

void Quests(QuestType tab, WayBack back = WayBack::Here);
void SideStory(int titleId);
/// Its stages, or the page that tells of it.
void Event(int eventId, bool showsStages = true, WayBack back = WayBack::Home);
/// With its details. From those of events back always leads home.
void Stage(QuestType type, int stageId, WayBack back = WayBack::Here);
/// The first of the main quest that the player can play and hasn't cleared, else the last that he can play.
void NextStage(Difficulty difficulty, WayBack back = WayBack::Here);

}

}
