#include "scenes/expedition/ExpeditionResults.h"

#include "api/Api.h"
#include "api/ExpeditionApi.h"
#include "app/sound/Sound.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "app/window/WindowUtility.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/ExpeditionTeam.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "master/quest/QuestStage.h"
#include "scenes/expedition/ExpeditionHead.h"
#include "ui/FuelWindow.h"
#include "ui/window/ReceivedWindows.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(ExpeditionPilot)
CONTENT_COMPONENT(ExpeditionOutcome)

void ExpeditionPilot::Show(ExpeditionResultCharacter const& result)
{
    auto const pilot = RuntimeData::Instance()->GetCharacter(result.userCharacterId);
    SetActive(pilot != nullptr);
    if (!pilot)
        return;
    constexpr float seconds = 3;
    face->Show({ItemContainerType::Character, pilot->CharacterId(), 1});
    growing = TweenValue(*this, 0, 1, seconds, [=, this](float share) {
        ShowAt(*pilot, result.beforeExp, int(float(result.afterExp - result.beforeExp) * share));
    });
}

void ExpeditionPilot::ShowAt(data::rt::Character const& pilot, int before, int gained)
{
    constexpr int levelUp = 6718;
    auto const grown = pilot.calcExp(before, gained);
    bool const hasRisen = grown.afterLevel > pilot.calcExp(before, 0).afterLevel;
    if (std::exchange(shownLevel, grown.afterLevel) < grown.afterLevel && hasRisen)
        Sound::Se(levelUp);
    level->SetText(fmt::format("Lv {}", grown.afterLevel));
    risen->SetActive(hasRisen);
    fill->SetFillAmount(grown.amount);
}

void ExpeditionOutcome::Show(ExpeditionResult const& result)
{
    auto const& master = Master::OrDefault(Master::ExpeditionMaster::GetById(result.expeditionId));
    ExternalResources::ShowOrHide(kind, IconOf(master.expeditionKind));
    title->SetText(master.title);
    stage->SetText(Master::OrDefault(Master::QuestStageMaster::GetById(master.questId)).subtitle);
    experience->SetText(fmt::format("経験値 +{}", result.rewardExp));
    pilots->Show(result.characters);
}

static std::vector<data::rt::ItemContainer> GoodsOf(std::vector<ExpeditionResult> const& results)
{
    std::vector<data::rt::ItemContainer> goods;
    for (auto const& result : results)
        for (auto const& reward : result.rewards)
            goods.emplace_back(reward);
    return goods;
}

/// One of those who are back greets the player.
void ExpeditionResultsWindow::Prepare(std::vector<ExpeditionResult> wanted, bool isOfAll)
{
    results = std::move(wanted);
    areAll = isOfAll;
    outcomes->Show(results);
    single->SetActive(!areAll);
    next->SetActive(areAll);
    if (!areAll)
    {
        auto goods = GoodsOf(results);
        std::ranges::stable_sort(goods, std::greater(), &ItemIcon::RarityOf);
        brought->Show(goods);
    }
    std::vector<std::shared_ptr<data::rt::Character>> pilots;
    for (auto const& result : results)
        for (auto const& one : result.characters)
            if (auto const pilot = RuntimeData::Instance()->GetCharacter(one.userCharacterId))
                pilots.push_back(pilot);
    auto const speaker = SampleOne(pilots);
    ExternalResources::ShowOrHide(person, speaker ? PicturePaths::Pilot(speaker->MasterRow(), PilotPicture::Illust) : "");
}

void ExpeditionResultsWindow::OnPressed(WindowResult code)
{
    Answer(code).EndWith(Token()).Forget();
}

Task<> ExpeditionResultsWindow::Answer(WindowResult code)
{
    if (areAll)
    {
        SetActive(false);
        co_await DialogManager::Open<GetItemResultWindow>(GoodsOf(results));
    }
    bool goes = false;
    if (code == WindowResult::Ok)
        goes = co_await GoesAgain();
    if (goes || areAll || code != WindowResult::Ok)
        GeneralWindow::OnPressed(goes ? WindowResult::Ok : WindowResult::Cancel);
}

/// Only then it can go again.
static bool IsWhole(ExpeditionResult const& result) { return result.characters.size() == data::rt::ExpeditionTeamSize; }

int ExpeditionResultsWindow::MissingFuel() const
{
    int fuel = 0;
    for (auto const& result : results | std::views::filter(IsWhole))
        fuel += data::rt::FuelFor(Master::OrDefault(Master::ExpeditionMaster::GetById(result.expeditionId)));
    return fuel - RuntimeData::Instance()->userStatus.Stamina();
}

/// Who lacks fuel is asked once more when he has filled up. With a single team he is back at its results.
Task<bool> ExpeditionResultsWindow::GoesAgain()
{
    do
    {
        auto const answer = co_await DialogManager::Open<ConfirmWindow>("同じ編成で再度遠征に出撃しますか？");
        if (answer != WindowResult::Ok)
            co_return false;
        int const missing = MissingFuel();
        if (missing <= 0)
            co_return true;
        co_await DialogManager::Open<FuelWindow>(missing);
    } while (areAll);
    co_return false;
}

static ExpeditionEntryReq Again(ExpeditionResult const& result)
{
    auto const& pilots = result.characters;
    return {result.expeditionId, pilots[0].userCharacterId, pilots[1].userCharacterId, pilots[2].userCharacterId, pilots[3].userCharacterId};
}

static Task<> ShowResults(std::vector<ExpeditionResult> results, bool areAll)
{
    if (results.empty())
        co_return;
    auto const answer = co_await DialogManager::Open<ExpeditionResultsWindow>(results, areAll);
    if (answer != WindowResult::Ok)
        co_return;
    std::vector<ExpeditionEntryReq> teams;
    std::ranges::transform(results | std::views::filter(IsWhole), std::back_inserter(teams), Again);
    bool const doAllGo = teams.size() == results.size();
    if (!teams.empty())
        co_await Api<ExpeditionApi>().ExpeditionEntries(std::move(teams));
    if (!doAllGo)
        co_await WindowUtility::Tell("操縦士が4名そろっていない部隊は\n出発できませんでした。");
}

Task<> ReceiveExpedition(int64_t userExpeditionId)
{
    auto const reply = co_await Api<ExpeditionApi>().ExpeditionFinish(userExpeditionId);
    if (reply)
        co_await ShowResults(std::vector(1, reply->result), false);
}

Task<> ReceiveExpeditions()
{
    auto const reply = co_await Api<ExpeditionApi>().ExpeditionFinishAll();
    if (reply)
        co_await ShowResults(reply->results, true);
}

}
