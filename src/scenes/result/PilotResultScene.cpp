#include "scenes/result/PilotResultScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/DamageReportSceneArgument.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/EventData.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerConstants.h"
#include "data/user/UserData.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Template.h"
#include "scenes/result/QuestRoutes.h"
#include "utility/Numbers.h"

namespace ziz {

CONTENT_COMPONENT(PilotGrowth)
CONTENT_COMPONENT(Earning)
CONTENT_COMPONENT(PilotResultView)

namespace {

using data::rt::BattleResultData;
using data::rt::ResultStatus;

GrowthGauge::Stage PlayerStageAt(int exp)
{
    auto const& row = Master::OrDefault(Master::PlayerExpMaster::GetLevelData(exp));
    return {row.level, row.exp > 0 ? std::min(float(exp - row.totalExp) / float(row.exp), 1.0f) : 1};
}

void ShowGrowth(GrowthGauge& gauge, data::rt::Character const& pilot, BattleResultData const& result)
{
    auto const before = std::ranges::find(result.LevelExpBeforeList, pilot.Id(), &data::rt::CharacterLevelExpRecord::userCharacterId);
    if (UserData::Instance()->IsLending(*pilot.UserData()))
        return gauge.ShowLevel(pilot.Level());
    int const start = before == result.LevelExpBeforeList.end() ? pilot.Exp() : before->Exp;
    // The pilot may be replaced by a newer record while his growth is shown.
    gauge.Show(std::min(start, pilot.ExpMax()), std::min(pilot.Exp(), pilot.ExpMax()), [pilot](int exp) {
        auto const stage = pilot.calcExp(exp, 0);
        return GrowthGauge::Stage{stage.afterLevel, stage.amount};
    });
}

Pilots PilotsOf(int sortieGroup)
{
    Pilots pilots;
    if (auto const squad = RuntimeData::Instance()->sortieData.getGroup(sortieGroup))
        for (auto const& unit : squad->Units)
            if (auto pilot = unit.Character(); pilot && !unit.isEmpty())
                pilots.push_back(std::move(pilot));
    return pilots;
}

/// Those who repeated a quest in the background, one squad on each page.
Pilots PilotsOfRepeat(size_t page)
{
    auto const& squads = RuntimeData::Instance()->backgroundRepeatData.userCharacterList;
    Pilots pilots;
    for (auto const& told : page < squads.size() ? squads[page] : Records<UserCharacter>())
        if (auto pilot = RuntimeData::Instance()->GetCharacter(told->id))
            pilots.push_back(std::move(pilot));
    return pilots;
}

}

void PilotGrowth::Show(data::rt::Character const& pilot, BattleResultData const& result)
{
    card->Show(pilot);
    pilotName->SetText(pilot.MasterRow().Name());
    ShowGrowth(*growth, pilot, result);
}

void Earning::Show(std::string const& picture, int amount)
{
    ExternalResources::Show(icon, picture).Forget();
    pointText->SetText(GroupDigits(amount));
}

void PilotResultView::Prepare(BattleResultData const& result, Pilots const& squad, bool isFirstPage)
{
    ShowPlayer(result);
    m_PlayerInfo->SetActive(isFirstPage);
    ShowPilots(result, squad);
    bool const isBossRush = RuntimeData::Instance()->candidateBossRushQuestId != 0;
    ShowEarnings(isFirstPage && !isBossRush ? result : BattleResultData());
    m_NextButton->onClick.Subscribe(*this, [this] {
        if (!CompleteGrowth())
            onNext.Send();
    });
    m_DamageReportButton->SetActive(result.damageReport != nullptr);
    m_DamageReportButton->onClick.Subscribe(*this, [this] {
        if (!CompleteGrowth())
            onReport.Send();
    });
}

void PilotResultView::ShowPlayer(BattleResultData const& result)
{
    auto const& status = RuntimeData::Instance()->userStatus;
    m_PlayerName->SetText(status->playerName);
    ExternalResources::Show(m_PlayerIcon, PicturePaths::Pilot(status.PlayerIconResource().masterId, PilotPicture::IconM)).Forget();
    auto const* highest = Master::PlayerExpMaster::GetLevel(ServerConstants::Instance().playerLevelMax);
    int const most = highest ? highest->totalExp : std::numeric_limits<int>::max();
    playerGrowth->Show(std::min(result.PlayerExpBefore, most), std::min(status->playerExp, most), PlayerStageAt);
}

void PilotResultView::ShowPilots(BattleResultData const& result, Pilots const& squad)
{
    leader->SetActive(!squad.empty());
    leaderPanel->SetActive(!squad.empty());
    if (squad.empty())
        return pilots->Show(squad, [](auto&, auto const&) {});
    auto const& first = *squad.front();
    ExternalResources::Show(leader, PicturePaths::Triumph(first.MasterRow(), PilotPicture::Illust)).Forget();
    leaderName->SetText(first.MasterRow().Name());
    ShowGrowth(*leaderGrowth, first, result);
    pilots->Show(std::span(squad).subspan(1), [&](PilotGrowth& row, auto const& pilot) { row.Show(*pilot, result); });
}

void PilotResultView::ShowEarnings(BattleResultData const& result)
{
    std::vector<std::pair<std::string, int>> earnings;
    int const eventId = RuntimeData::Instance()->candidateEventId;
    for (auto const& [point, amount] : result.EventPoints)
        if (amount > 0)
            earnings.emplace_back(PicturePaths::EventPoint(eventId, point), amount);
    if (result.Money > 0)
        earnings.emplace_back(PicturePaths::Icon({ItemContainerType::Money, 0, 1}), result.Money);
    m_AcquisitionPoints->Show(earnings, [](Earning& row, auto const& earning) { row.Show(earning.first, earning.second); });
}

std::vector<GrowthGauge*> PilotResultView::Gauges() const
{
    std::vector<GrowthGauge*> gauges{leaderGrowth.Get(), playerGrowth.Get()};
    for (auto const& row : pilots->Rows())
        gauges.push_back(&row->Growth());
    return gauges;
}

bool PilotResultView::CompleteGrowth()
{
    bool wasGrowing = false;
    for (auto* gauge : Gauges())
        if (gauge->IsGrowing())
        {
            wasGrowing = true;
            gauge->Complete();
        }
    return wasGrowing;
}

void PilotResultView::Enter(bool isWon)
{
    autoPlay->Continue();
    if (std::exchange(hasEntered, true))
        return;
    if (isWon)
        for (auto* gauge : Gauges())
            gauge->Grow();
    if (AutoPlayCover::IsOn())
        StartRoutine(GoOnByItself()).Forget();
}

Task<> PilotResultView::GoOnByItself()
{
    constexpr float shown = 3;
    co_await Seconds(shown);
    if (AutoPlayCover::IsOn())
        onNext.Send();
}

Task<> PilotResultScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    auto const& runtime = *RuntimeData::Instance();
    bool const isRepeat = Argument().isBackgroundRepeatResult;
    auto const page = size_t(Argument().backgroundRepeatResultIndex);
    auto const& result = isRepeat ? runtime.backgroundRepeatData.result : runtime.battleResultData;

    view = LoadTemplate<PilotResultView>("result/Pilots", Object());
    view->Prepare(result, isRepeat ? PilotsOfRepeat(page) : PilotsOf(result.sortieGroupId), page == 0);
    view->onNext.Subscribe(*this, [this] { GoOn().EndWith(Token()).Forget(); });
    view->onReport.Subscribe(*this, [] {
        DamageReportSceneArgument argument;
        argument.fromScene = Scenes::BattleResult_ActionPartResult_Pirot;
        SceneManager::OpenAbove(argument);
    });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [] {
        LeaveForFirstStages();
        return true;
    });
    co_return;
}

void PilotResultScene::Enter(bool)
{
    view->Enter(RuntimeData::Instance()->battleResultData.status == ResultStatus::Win || Argument().isBackgroundRepeatResult);
}

Task<> PilotResultScene::GoOn()
{
    if (std::exchange(isLeaving, true))
        co_return;
    auto const& repeat = RuntimeData::Instance()->backgroundRepeatData;
    if (!Argument().isBackgroundRepeatResult)
        co_return co_await RouteAfterBattle(Scenes::BattleResult_ActionPartResult_Pirot);
    if (Argument().backgroundRepeatResultIndex == 0 && repeat.userCharacterList.size() > 1)
    {
        ActionPartResultPirotSceneArgument next;
        next.isBackgroundRepeatResult = true;
        next.backgroundRepeatResultIndex = 1;
        co_return SceneManager::Open(next);
    }
    LeaveQuest();
}

}
