// Quests that the server plays again and again by itself.
#include "api/QuestApi.h"
#include "api/WonGoods.h"
#include "data/local/UserIngameData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

namespace {

auto& RepeatData()
{
    return RuntimeData::Instance()->backgroundRepeatData;
}

}

Task<Result> QuestApi::QuestBgBegin()
{
    auto const last = LocalDataModel::Get<LocalData::UserIngameData>()->Last();
    bool const isMain = last.type != QuestType::Event;
    QUEST_BGBEGIN_REQ request{.questStageId = last.stageId, .questKind = int(isMain ? QuestKind::Main : QuestKind::Event),
                              .questClearTime = RepeatData().PlayedSeconds(isMain)};
    for (auto const& battle : RepeatData().battleStageList)
        request.battleList.push_back({battle.battleStageId, battle.organizeNumber, battle.isFinalBattle});
    auto reply = co_await Send<QUEST_BGBEGIN_RES>("quest/bgBegin", request, BringsChanges);
    if (!reply)
        co_return reply.result;
    co_return co_await QuestBgInfo();
}

Task<Result> QuestApi::QuestBgFinish()
{
    auto& runtime = *RuntimeData::Instance();
    data::rt::BackgroundRepeatData outcome;
    auto& result = outcome.result;
    result.PlayerLevelBefore = runtime.userStatus.playerLevel();
    result.PlayerExpBefore = runtime.userStatus->playerExp;
    auto const moneyBefore = runtime.userStatus->money, pointsBefore = runtime.userStatus->recyclePoint;
    for (auto const& pilot : runtime.characters)
        result.LevelExpBeforeList.push_back({pilot->Id(), pilot->Level(), pilot->Exp()});

    auto reply = co_await Send<QUEST_BGFINISH_RES>("quest/bgFinish", BringsChanges);
    if (!reply)
        co_return reply.result;
    result.status = data::rt::ResultStatus::Win;
    result.Money = int(RuntimeData::Instance()->userStatus->money - moneyBefore);
    for (auto const& squad : reply->organizeResult)
    {
        AddWon(result, squad);
        outcome.userCharacterList.push_back(squad.userCharacterData);
    }
    auto const recycled = co_await RecycleWon(result.obtainItems);
    JoinWon(result);
    if (auto const points = RuntimeData::Instance()->userStatus->recyclePoint - pointsBefore; points > 0)
        result.obtainItems.emplace_back(ItemContainerType::RecyclePoint, 0, int(points));
    RepeatData() = std::move(outcome);
    PlayerChanges::Instance().onChanged.Send({PlayerPart::Quests});
    co_return recycled ? reply.result : recycled;
}

}
