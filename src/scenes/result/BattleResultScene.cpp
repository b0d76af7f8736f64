#include "scenes/result/BattleResultScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/ActionPartResultItemSceneArgument.h"
#include "app/scene/argument/ActionPartResultPirotSceneArgument.h"
#include "app/sound/Sound.h"
#include "data/pictures/PicturePaths.h"
#include "data/quest/LastStage.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieData.h"
#include "data/quest/SortieSession.h"
#include "data/quest/StageDemands.h"
#include "data/runtime/RuntimeData.h"
#include "data/tracking/EngagementManager.h"
#include "framework/assets/ExternalResources.h"
#include "framework/store/LocalDataModel.h"
#include "master/character/CharacterSpeech.h"
#include "platform/content/Template.h"

namespace ziz {

CONTENT_COMPONENT(BattleTarget)
CONTENT_COMPONENT(BattleResultView)

namespace {

using data::rt::BattleResultData;
using data::rt::ResultStatus;

/// In the order of the battle's goals.
std::vector<std::pair<std::string, bool>> GoalsOf(BattleResultData const& result)
{
    std::vector<std::pair<std::string, bool>> goals;
    for (auto const& [id, isReached] : result.BattleAchievementGoalResult)
        if (auto const* goal = Master::BattleObjectiveMaster::GetById(id))
            goals.emplace_back(goal->title, isReached && result.status == ResultStatus::Win);
    return goals;
}

/// Who can't go on by himself asks the player. A squad that has lost leaves the map, even if only its time was up.
bool MustStop(BattleResultData const& result)
{
    auto const& sortie = RuntimeData::Instance()->sortieData;
    auto const fought = sortie.getGroup(result.sortieGroupId);
    int const others = sortie.getExistanceGroupNum() - int(fought && fought->exsistance());
    return result.status == ResultStatus::Retreat || (result.status == ResultStatus::Lose && others == 0);
}

}

void BattleTarget::Show(std::string const& text, bool isReached)
{
    m_BattleTargets->SetText(text);
    m_BattleTargets->SetColor(ParseColor(isReached ? "sand" : "mist").value());
    cell->SetActive(isReached);
    lit->SetActive(isReached);
    m_BattleTargetCheckMark->SetActive(isReached);
}

void BattleResultView::Prepare()
{
    auto& runtime = *RuntimeData::Instance();
    auto const& result = runtime.battleResultData;
    if (AutoPlayCover::IsOn() && MustStop(result))
        runtime.sortieSession.StopRepeats();

    ShowVerdict(result);
    bool const isBossRush = runtime.candidateBossRushQuestId != 0;
    m_BattleTargetsObj->SetActive(!isBossRush);
    bossRushScoreObject->SetActive(isBossRush);
    if (isBossRush)
        ShowScore();
    else
    {
        ShowGoals(result);
        ShowSquad(result);
    }
    m_FullScreenTouch->onClick.Subscribe(*this, [this] {
        SoundUtility::PlaySE(SEType::Touch);
        onNext.Send();
    });
}

void BattleResultView::ShowVerdict(BattleResultData const& result)
{
    bool const isWon = result.status == ResultStatus::Win;
    auto const goals = GoalsOf(result);
    bool const isBossRush = RuntimeData::Instance()->candidateBossRushQuestId != 0;
    bool const isComplete = isWon && !isBossRush && goals.size() >= 3 && std::ranges::all_of(goals, &std::pair<std::string, bool>::second);
    m_BattleEvaluations->SetText(!isWon ? "敗北" : isComplete ? "完全勝利" : "勝利");
    m_BattleEvaluations->SetColor(ParseColor(isWon ? "lamp" : "loss").value());
    m_BattleEvaluations->Object().transform.localScale = glm::vec3(1.4f);  // until it falls into its place
    rays->SetActive(isWon);
    ExternalResources::Show(place, isWon ? "Contents/Background/bg_BattleResult.png" : "Contents/Background/bg_BattleResult_lose.png").Forget();

    using data::rt::QuestTopData;
    auto const running = data::rt::LastStage::Get();
    auto const demands = data::rt::DemandsOf(QuestTopData::LastQuestType(), QuestTopData::LastQuestStageId());
    stage->SetText(running ? running->Number() + "　" + running->master.subtitle : demands ? demands->title : "");
}

/// Floors of towers have none to reach.
void BattleResultView::ShowGoals(BattleResultData const& result)
{
    auto const goals = GoalsOf(result);
    m_BattleTargetsObj->SetActive(!goals.empty() && LocalDataModel::Get<LocalData::UserIngameData>()->Last().type != QuestType::Hive);
    targets->Show(goals, [](BattleTarget& row, auto const& goal) { row.Show(goal.first, goal.second); });
}

/// In place of those who fought.
void BattleResultView::ShowBoss(data::rt::BossRushQuestData const& quest)
{
    for (auto const& one : person)
        one->SetActive(false);
    words->Object().Parent()->SetActive(false);
    if (auto const enemies = quest.master.GetStageEnemies(); !enemies.empty())
        ExternalResources::Show(m_ZurImage, PicturePaths::Enemy(enemies.back()->enemyId, EnemyPicture::Illust)).Forget();
}

void BattleResultView::ShowScore()
{
    auto const& runtime = *RuntimeData::Instance();
    auto const quest = runtime.bossRushGroupData.GetBossRushQuestData(runtime.candidateBossRushQuestId);
    if (!quest)
        return;
    stage->SetText(quest->master.title);
    ShowBoss(*quest);
    int const total = quest->Score + quest->Bonus;
    bossRushScoreText->SetText(fmt::to_string(quest->Score));
    constexpr float scoreAlone = 270;
    bossRushBonus->SetActive(quest->Bonus > 0);
    bossRushTotal->SetActive(quest->Bonus > 0);
    if (quest->Bonus <= 0)
        bossRushScoreObject->transform.rect->SetHeight(scoreAlone);
    bossRushBonusText->SetText(fmt::to_string(quest->Bonus));
    bossRushTotalScoreText->SetText(fmt::to_string(total));
    bossRushNewRecordObject->SetActive(!quest->UserQuest || quest->UserQuest->score < total);
}

/// Those who fought, with the machine of the first. He stands in front, where the last picture is.
void BattleResultView::ShowSquad(BattleResultData const& result)
{
    bool const isWon = result.status == ResultStatus::Win;
    auto const squad = RuntimeData::Instance()->sortieData.getGroup(result.sortieGroupId);
    size_t shown = 0;
    for (auto const& unit : squad ? std::span(squad->Units) : std::span<data::rt::SortiePlayerUnit>())
    {
        auto const pilot = unit.Character();
        auto const zur = unit.Zur();
        if (unit.isEmpty() || !pilot || !zur || shown == person.size())
            continue;
        if (shown == 0)
        {
            ExternalResources::Show(m_ZurImage, PicturePaths::Zur(zur->MasterRow(), ZurPicture::Illust)).Forget();
            m_ZurImage->SetColor(ParseColor(isWon ? "white" : "#5c7486").value());  // a defeat ends at night
            auto const& speech = Master::OrDefault(Master::CharacterSpeechMaster::GetById(pilot->MasterRow().speechTableId));
            words->SetText(isWon ? speech.Win() : speech.Loose());
        }
        auto const mood = fmt::format("Contents/Story/People/{}_{}.png", pilot->CharacterId(), isWon ? "glad" : "sad");
        auto const path = ExternalResources::ExistAsset(mood) ? mood : PicturePaths::Pilot(pilot->MasterRow(), PilotPicture::IconL);
        ExternalResources::Show(person[person.size() - ++shown], path).Forget();
    }
    for (size_t i = 0; i < person.size(); ++i)
        person[i]->SetActive(i >= person.size() - shown);
    words->Object().Parent()->SetActive(shown > 0);
}

void BattleResultView::Enter()
{
    autoPlay->Continue();
    Tracking::EngagementManager::Instance().ShownQuests(LocalDataModel::Get<LocalData::UserIngameData>()->Last().type, "_battle_result");
    constexpr float fall = 0.35f;
    ScaleTo(m_BattleEvaluations->Object(), glm::vec3(1), fall, {.ease = Ease::OutBack});
    StartRoutine(Sing()).Forget();
}

Task<> BattleResultView::Sing()
{
    constexpr int Se_Result = 6710;
    constexpr float beforeJingle = 0.35f, untilNext = 4;
    Sound::Se(Se_Result);
    co_await Seconds(beforeJingle);
    Sound::Jingle(RuntimeData::Instance()->battleResultData.status == ResultStatus::Win ? Sounds::Jingle_Win : Sounds::Jingle_Lose);
    co_await Seconds(untilNext - beforeJingle);
    if (AutoPlayCover::IsOn())
        onNext.Send();
}

Task<> BattleResultScene::Prepare(bool)
{
    view = LoadTemplate<BattleResultView>("result/Result", Object());
    view->onNext.Subscribe(*this, [this] { GoOn(); });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::AboveWindows, [] { return true; });  // there is no way back from here
    view->Prepare();
    co_return;
}

void BattleResultScene::GoOn()
{
    if (RuntimeData::Instance()->candidateBossRushQuestId != 0)
        SceneManager::Open<ActionPartResultPirotSceneArgument>();
    else
        SceneManager::Open<ActionPartResultItemSceneArgument>();
}

}
