#include "api/GachaApi.h"

#include "data/local/UserTutorialData.h"
#include "data/runtime/GachaData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "data/tracking/EngagementManager.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

Task<Result> GachaApi::GachaInfo()
{
    auto reply = co_await Send<GACHA_NEW_INFO_RES>("gacha/info");
    if (auto* runtime = RuntimeData::Instance(); reply && runtime)
        runtime->gachaData.Take(reply->gachaData, reply->gachaProbabilities, reply->userRegistrationDate.Date());
    co_return reply.result;
}

Task<Reply<GACHA_NEW_DRAW_RES>> GachaApi::GachaDraw(int gachaId, int gachaCount)
{
    auto& system = SystemModel::Instance();
    system.isGachaDrawComplete = false;
    system.lastestDrawnGachaId = gachaId;
    GACHA_NEW_DRAW_REQ request{gachaId, gachaCount, TutorialManager::Instance().RequestTutorialStep(TutorialStep::Gacha)};
    auto reply = co_await Send<GACHA_NEW_DRAW_RES>("gacha/draw", request, BringsChanges);
    if (!reply)
        co_return reply;
    system.isGachaDrawComplete = true;
    Tracking::EngagementManager::Instance().GachaDraw(gachaId, gachaCount);
    TutorialManager::Instance().Update(request.tutorialStep);
    co_return reply;
}

Task<Reply<TUTORIAL_GACHA_DRAW_RES>> GachaApi::TutorialGachaDraw(int gachaId, int gachaCount)
{
    GACHA_NEW_DRAW_REQ request{gachaId, gachaCount};
    auto reply = co_await Post<TUTORIAL_GACHA_DRAW_RES>("gacha/tutorial/draw", request);
    if (!reply)
        co_return reply;
    auto draw = LocalDataModel::Get<LocalData::UserTutorialData>();
    draw->lastDrawGachaId = gachaId;
    draw->lastDrawGachaCount = gachaCount;
    draw->drawCode = reply->drawCode;
    draw->Save();
    co_return reply;
}

Task<Reply<GACHA_NEW_DRAW_RES>> GachaApi::TutorialGachaAccept()
{
    auto const draw = LocalDataModel::Get<LocalData::UserTutorialData>();
    TUTORIAL_GACHA_ACCEPT_REQ request{draw->drawCode, TutorialManager::Instance().RequestTutorialStep(TutorialStep::Gacha)};
    auto reply = co_await Send<GACHA_NEW_DRAW_RES>("gacha/tutorial/accept", request, BringsChanges);
    if (!reply)
        co_return reply;
    Tracking::EngagementManager::Instance().GachaDraw(draw->lastDrawGachaId, draw->lastDrawGachaCount);
    TutorialManager::Instance().Update(request.tutorialStep);
    co_return reply;
}

Task<Reply<GACHA_NEW_DRAW_RES>> GachaApi::GachaExchangeRedeem(int gachaId, int exchangeId)
{
    return Send<GACHA_NEW_DRAW_RES>("exchange/redeem", GACHA_NEW_EXCHANGE_REDEEM_REQ{gachaId, exchangeId}, BringsChanges);
}

}
