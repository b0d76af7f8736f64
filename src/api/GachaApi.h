// Draws by chance. What they gave is in the player's records when an operation returns; the reply tells it in its order.
#pragma once

#include "api/GachaRecords.h"
#include "api/RecordsApi.h"

namespace ziz {

class GachaApi : public virtual RecordsApi
{
public:
    /// The gachas that are open now, with their chances.
    Task<Result> GachaInfo();

    Task<Reply<GACHA_NEW_DRAW_RES>> GachaDraw(int gachaId, int gachaCount);
    /// Nothing is given before the player accepts the last of these draws.
    Task<Reply<TUTORIAL_GACHA_DRAW_RES>> TutorialGachaDraw(int gachaId, int gachaCount);
    Task<Reply<GACHA_NEW_DRAW_RES>> TutorialGachaAccept();

    /// Something for the points of a gacha.
    Task<Reply<GACHA_NEW_DRAW_RES>> GachaExchangeRedeem(int gachaId, int exchangeId);
};

}
