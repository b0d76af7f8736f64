#include "scenes/gacha/Draw.h"

#include "api/Api.h"
#include "api/GachaApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/GachaDirectionSceneArgument.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/guide/GachaPrice.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "scenes/gacha/DrawConfirmWindow.h"
#include "scenes/gacha/LateDraw.h"
#include "ui/HangarFull.h"
#include "ui/shop/Shortage.h"

namespace ziz {

namespace {

using GachaPointer = std::shared_ptr<data::rt::Gacha>;
using Result = std::optional<data::user::UserGachaResultData>;

/// Whether the player can pay and wants to.
Task<bool> Agrees(GachaPointer gacha, int count)
{
    auto const price = data::rt::PriceOf(*gacha, count);
    if (price.cost > 0)
    {
        bool const canPay = co_await CanPay(price.unit);
        if (!canPay)
            co_return false;
    }
    if (gacha->master.gachaItemType == GachaItemType::ZurGacha)
    {
        bool const hasRoom = co_await HasRoomFor(ItemContainerType::Zur, "受け取ることができません");
        if (!hasRoom)
            co_return false;
    }
    auto const answer = co_await DialogManager::Open<DrawConfirmWindow>(gacha, count);
    co_return answer == WindowResult::Ok;
}

Task<Result> DrawFirst(int gachaId, int count)
{
    auto const reply = co_await Api<GachaApi>().TutorialGachaDraw(gachaId, count);
    if (reply)
        co_return reply->gachaDrawResult;
    co_return std::nullopt;
}

Task<Result> DrawPaid(int gachaId, int count)
{
    LateDraw::Await();
    auto const reply = co_await Api<GachaApi>().GachaDraw(gachaId, count);
    if (reply)
        co_return reply->gachaDrawResult;
    LateDraw::Forget();
    co_return std::nullopt;
}

void OpenFilm(GachaDraw draw)
{
    bool const isAgain = SceneManager::Instance().Current()->Identifier() != Scenes::Gacha_Gacha;
    GachaDirectionSceneArgument argument;
    argument.draw = std::move(draw);
    SceneManager::Open(std::move(argument), !isAgain);
}

}

bool IsFirstDraw() { return TutorialManager::Instance().Step() == TutorialStep::Gacha; }

std::string PromiseOf(Master::GachaRecord const& gacha, int count)
{
    if (count < 10 || gacha.gachaType == GachaType::Normal)
        return "";
    return fmt::format("10人のうち1人は{}です。", gacha.gachaType == GachaType::SSR ? "SSR" : "SR以上");
}

Task<> Draw(int gachaId, int count)
{
    auto const gacha = RuntimeData::Instance()->gachaData.getGacha(gachaId);
    if (!gacha)
        co_return co_await WindowUtility::Tell("この召集は終了しました。");

    bool const isFirst = IsFirstDraw();
    if (!isFirst)
    {
        bool const isAgreed = co_await Agrees(gacha, count);
        if (!isAgreed)
            co_return;
    }
    auto const drawing = isFirst ? DrawFirst(gachaId, count) : DrawPaid(gachaId, count);
    auto const result = co_await drawing;
    if (result)
        OpenFilm({gachaId, count, *result, isFirst});
    else
        co_await Api<GachaApi>().GachaInfo();
}

}
