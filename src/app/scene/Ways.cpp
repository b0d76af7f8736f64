#include "app/scene/Ways.h"

#include "app/scene/ScreenContracts.h"
#include "app/scene/argument/EventSceneArgument.h"
#include "app/scene/argument/ExchangeShopSceneArgument.h"
#include "app/scene/argument/ExchangeShopTopSceneArgument.h"
#include "app/scene/argument/GachaSceneArgument.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "app/scene/argument/QuestTopSceneArgument.h"
#include "app/scene/argument/StageSelectSceneArgument.h"
#include "app/window/WindowUtility.h"
#include "data/quest/QuestMainData.h"
#include "data/runtime/GachaData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "master/quest/QuestStage.h"

namespace ziz::Ways {

namespace {

/// What the player looks at: the shown screen, or the last one above it.
Scenes Shown()
{
    auto const& scenes = SceneManager::Instance();
    auto const& above = scenes.AppendSceneInstances();
    return (above.empty() ? scenes.Current() : above.back().Get())->Identifier();
}

EventSceneArgument ArgumentOf(int eventId, bool showsStages, WayBack back)
{
    EventSceneArgument argument;
    argument.eventId = eventId;
    argument.showListPage = showsStages;
    if (back == WayBack::Here)
        argument.fromScene = Shown();
    return argument;
}

/// Those of the screen that is being opened. The one before may have some of its own.
StagePages* NewestPages()
{
    StagePages* newest = nullptr;
    for (auto const& instance : SceneManager::Instance().LoadedScenesInstances())
        if (auto const* root = dynamic_cast<Modules::View::IViewRoot const*>(instance->Scene()))
            if (auto* pages = dynamic_cast<StagePages*>(root->GetViewModel()))
                newest = pages;
    return newest;
}

template <class TArgument>
void ToStage(TArgument argument, QuestType type, int stageId, WayBack back)
{
    argument.onPrepareCallback = [type, stageId] {
        if (auto* pages = NewestPages())
            pages->OpenStage(type, stageId);
    };
    To(std::move(argument), back);
}

}

void Back()
{
    auto& scenes = SceneManager::Instance();
    if (scenes.GetArgumentHistory().size() > 1)
        return scenes.TransitionBack();
    if (scenes.TransitionTarget())
        return;
    if (scenes.IsTransition())
        scenes.TransitionCancel();  // a screen may go back while it is being entered
    SceneManager::Open<HomeSceneArgument>();
}

void Back(SceneObject const& page)
{
    auto& scenes = SceneManager::Instance();
    auto const& above = scenes.AppendSceneInstances();
    auto const shown = std::ranges::find(above, scenes.FindAppendSceneInstance(page), &Modules::Scene::Instance::Get);
    if (shown == above.end())
        return Back();
    auto const* below = shown == above.begin() ? scenes.Current() : std::prev(shown)->Get();
    scenes.UnloadTransition(below->Identifier(), page);
}

void Shop(ShopTabType tab, int productId, WayBack back)
{
    if (SystemModel::Instance().isShopMaintenance)
        return WindowUtility::Show(Notice::ShopMaintenance).Forget();
    auto& scenes = SceneManager::Instance();
    if (auto* shop = scenes.GetViewModel<ShopTabs>())
    {
        shop->OpenTab(tab, productId);
        if (Shown() != Scenes::Shop)
            scenes.UnloadTransition(Scenes::Shop, scenes.AppendSceneInstances().back().Get());
        return;
    }
    ShopSceneArgument argument;
    argument.tabType = tab;
    argument.productId = productId;
    back == WayBack::Here ? SceneManager::OpenAbove(std::move(argument)) : To(std::move(argument), back);
}

void Exchange(int eventId, WayBack back)
{
    if (eventId == 0)
        return To(ExchangeShopTopSceneArgument(), back);
    ExchangeShopSceneArgument argument;
    argument.eventId = eventId;
    To(std::move(argument), back);
}

void Gacha(int gachaId, WayBack back)
{
    GachaSceneArgument argument;
    argument.gachaId = gachaId > 0 ? gachaId : RuntimeData::Instance()->gachaData.MainGachaId();
    To(std::move(argument), back);
}

void Quests(QuestType tab, WayBack back)
{
    QuestTopSceneArgument argument;
    argument.firstOpenTab = tab;
    To(std::move(argument), back);
}

void SideStory(int titleId)
{
    QuestTopSceneArgument argument;
    argument.firstOpenTab = QuestType::RavozudUelected;
    argument.vuverorTitleID = titleId;
    To(std::move(argument));
}

void Event(int eventId, bool showsStages, WayBack back)
{
    To(ArgumentOf(eventId, showsStages, back), back);
}

void Stage(QuestType type, int stageId, WayBack back)
{
    if (type == QuestType::Main)
        return ToStage(StageSelectSceneArgument(), type, stageId, back);
    if (type == QuestType::Event)
    {
        auto const& stage = Master::OrDefault(Master::EventQuestStageMaster::GetById(stageId));
        auto argument = ArgumentOf(stage.eventId, true, WayBack::Home);
        argument.selectedDifficulty = Difficulty(stage.difficulty);
        return ToStage(std::move(argument), type, stageId, WayBack::Home);
    }
    QuestTopSceneArgument argument;
    argument.firstOpenTab = type;
    ToStage(std::move(argument), type, stageId, back);
}

void NextStage(Difficulty difficulty, WayBack back)
{
    auto const next = RuntimeData::Instance()->questMainData.StageToPlay(difficulty);
    next ? Stage(QuestType::Main, next->questId(), back) : Quests(QuestType::Main, back);
}

}
