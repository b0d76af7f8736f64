#include "scenes/expedition/ExpeditionResults.h"

#include "api/Api.h"
#include "api/FriendApi.h"
#include "app/window/DialogManager.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/ExpeditionTeam.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/event/Expedition.h"
#include "ui/FuelWindow.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionPilot)
CONTENT_COMPONENT(ExpeditionOutcome)

void ExpeditionPilot::Show(ExpeditionResultCharacter const& result)
{
    auto const pilot = RuntimeData::Instance()->GetCharacter(result.userCharacterId);
    SetActive(pilot != nullptr);
    if (!pilot)
        return;
    auto const grown = pilot->calcExp(result.beforeExp, result.afterExp - result.beforeExp);
    bool const hasRisen = grown.afterLevel > pilot->calcExp(result.beforeExp, 0).afterLevel;
    face->Show({ItemContainerType::Character, pilot->CharacterId(), 1});
    level->SetText(hasRisen ? "Lv UP" : fmt::format("Lv {}", grown.afterLevel));
    level->SetColor(*ParseColor(hasRisen ? "lamp" : "sand"));
    fill->SetFillAmount(grown.amount);
}

void ExpeditionOutcome::Show(ExpeditionResult const& result)
{
    title->SetText(Master::OrDefault(Master::ExpeditionMaster::GetById(result.expeditionId)).title);
    experience->SetText(fmt::format("経験値 +{}", GroupDigits(result.rewardExp)));
    pilots->Show(result.characters);
    rewards->Show(result.rewards, [](ItemIcon& icon, Goods const& goods) { icon.Show(data::rt::ItemContainer(goods)); });
}

void ExpeditionResultsWindow::Prepare(std::vector<ExpeditionResult> results)
{
    outcomes->Show(results);
    for (auto const& result : results)
        for (auto const& one : result.characters)
            if (auto const pilot = RuntimeData::Instance()->GetCharacter(one.userCharacterId))
                return ExternalResources::ShowOrHide(person, PicturePaths::Pilot(pilot->MasterRow(), PilotPicture::Illust));
    person->SetActive(false);
}

static int FuelForAll(std::vector<ExpeditionResult> const& results)
{
    int fuel = 0;
    for (auto const& result : results)
        fuel += data::rt::FuelFor(Master::OrDefault(Master::ExpeditionMaster::GetById(result.expeditionId)));
    return fuel;
}

static ExpeditionEntryReq Again(ExpeditionResult const& result)
{
    auto const pilot = [&](size_t place) { return place < result.characters.size() ? result.characters[place].userCharacterId : 0; };
    return {result.expeditionId, pilot(0), pilot(1), pilot(2), pilot(3)};
}

static Task<> ShowResults(std::vector<ExpeditionResult> results)
{
    if (results.empty())
        co_return;
    auto const answer = co_await DialogManager::Open<ExpeditionResultsWindow>(results);
    if (answer != WindowResult::Ok)
        co_return;
    int const missing = FuelForAll(results) - RuntimeData::Instance()->userStatus.Stamina();
    if (missing > 0)
    {
        auto const refilled = co_await DialogManager::Open<FuelWindow>(missing);
        if (refilled != WindowResult::Ok)
            co_return;
    }
    std::vector<ExpeditionEntryReq> teams;
    std::ranges::transform(results, std::back_inserter(teams), Again);
    co_await Api<FriendApi>().ExpeditionEntries(std::move(teams));
}

Task<> ReceiveExpedition(int64_t userExpeditionId)
{
    auto const reply = co_await Api<FriendApi>().ExpeditionFinish(userExpeditionId);
    if (reply)
        co_await ShowResults(std::vector(1, reply->result));
}

Task<> ReceiveExpeditions()
{
    auto const reply = co_await Api<FriendApi>().ExpeditionFinishAll();
    if (reply)
        co_await ShowResults(reply->results);
}

}
