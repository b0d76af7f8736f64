#include "scenes/quest/Sortie.h"

#include "api/Api.h"
#include "api/QuestApi.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/SimulationSceneArgument.h"
#include "app/window/CannedWindows.h"
#include "app/window/DialogManager.h"
#include "battle/OpenBattle.h"
#include "data/local/UserIngameData.h"
#include "data/quest/HiveData.h"
#include "data/quest/OrganizeCondition.h"
#include "data/quest/OrganizeInfo.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/runtime/RuntimeData.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/ResumeQuest.h"

namespace ziz {

CONTENT_COMPONENT(StageWindow)
CONTENT_COMPONENT(SquadChoice)
CONTENT_COMPONENT(SquadSelectWindow)

using data::rt::Group;

namespace {

/// Null for none.
Group const* Squad(int number)
{
    return number > 0 && number <= Group::Count ? &RuntimeData::Instance()->groups[size_t(number - 1)] : nullptr;
}

bool HasUnits(int number)
{
    auto const* squad = Squad(number);
    return squad && std::ranges::any_of(squad->units, &data::rt::Unit::isValid);
}

bool ShareUnits(Group const& one, Group const& other)
{
    for (auto const& unit : one.units)
        for (auto const& same : other.units)
            if (unit.isValid() && same.isValid() && (unit.character->Id() == same.character->Id() || unit.zur->Id() == same.zur->Id()))
                return true;
    return false;
}

}

SortieStage::SortieStage(Master::HiveStageRecord const& floor)
    : title(floor.subTitle), victory(floor.VictoryConditionText()), defeat(floor.LoseConditionText()), power(0), fuel(floor.stamina),
      rewards(data::rt::HiveData::RewardsOf(floor)), conditions(data::rt::HiveData::ConditionsOf(floor)), isTower(true)
{
}

std::string WhyNotSortie(SortieStage const& stage, std::array<int, 2> squads)
{
    if (!HasUnits(squads[0]))
        return "出撃できる部隊がありません。";
    if (squads[1] != 0 && ShareUnits(*Squad(squads[0]), *Squad(squads[1])))
        return "同じパイロットかZURが、両方の部隊にいます。";
    for (int const number : squads)
        if (auto const* squad = Squad(number))
            for (auto const* condition : stage.conditions)
                if (!data::rt::FindBreaking(*condition, squad->units, stage.isTower).empty())
                    return "編成条件 : " + condition->title;
    if (RuntimeData::Instance()->userStatus.Stamina() < stage.fuel)
        return "燃料が足りません。時間がたつと戻ります。";
    return {};
}

void StageWindow::Prepare(SortieStage const& stage)
{
    subTitleText->SetText(stage.title);
    victoryConditionsText->SetText("勝利条件 : " + stage.victory);
    loseConditionsText->SetText("敗北条件 : " + stage.defeat);
    power->SetText(fmt::format("推奨戦力 {}", stage.power));
    fuel->SetText(std::to_string(stage.fuel));
    goals->Show(stage.goals, [](MapGoal& row, auto const& goal) { row.Show(goal.first, goal.second); });
    rewards->Show(stage.rewards | std::views::take(5));
}

void SquadChoice::Show(int number)
{
    auto const* squad = Squad(number);
    squadName->SetText(squad ? squad->GroupName() : "なし");
    std::vector<std::shared_ptr<data::rt::Character>> pilots;
    if (squad)
        for (auto const& unit : squad->units)
            if (unit.isValid())
                pilots.push_back(unit.character);
    units->Show(pilots, [](UnitCard& card, auto const& pilot) { card.Show(*pilot); });
}

void SquadSelectWindow::Prepare(SortieStage const& chosen)
{
    stage = chosen;
    auto const last = LocalDataModel::Get<LocalData::UserIngameData>();
    result[0] = last->SortieSquad(1);
    if (!HasUnits(result[0]))
        ChooseNext(0);
    for (size_t i = 0; i < squads.size(); ++i)
        squads[i]->selectButton->onClick.Subscribe(*this, [this, i] {
            ChooseNext(i);
            Show();
        });
    if (!stage->takesTwoSquads && squads.size() > 1)
        squads[1]->SetActive(false);
    fuel->SetText(std::to_string(stage->fuel));
    Show();
}

void SquadSelectWindow::ChooseNext(size_t place)
{
    auto& number = result[place];
    for (int i = 0; i <= Group::Count; ++i)
    {
        number = (number + 1) % (Group::Count + 1);
        if (HasUnits(number) || (place > 0 && number == 0))
            return;
    }
}

void SquadSelectWindow::Show()
{
    for (size_t i = 0; i < squads.size(); ++i)
        squads[i]->Show(result[i]);
    auto const why = WhyNotSortie(*stage, result);
    reason->SetText(why);
    sortieButton->SetInteractable(why.empty());
}

namespace {

/// False if the player turns back.
Task<bool> ChooseSquads(SortieStage stage)
{
    auto const squads = co_await DialogManager::Open<SquadSelectWindow>(stage);
    if (squads.code != WindowResult::Ok)
        co_return false;
    data::rt::OrganizeInfo::ClearLendingUnit();
    data::rt::OrganizeInfo::SetSortie(squads.data[0], squads.data[1]);
    co_return true;
}

Task<> Fight(int battleStageId)
{
    auto const battle = co_await Api<QuestApi>().BattleStart(1, 0, battleStageId);
    if (battle)
        Battle::OpenBattle();
}

/// A quest that is one battle.
Task<> PlayBattle(SortieStage stage, int battleStageId, std::function<Task<Result>()> begin)
{
    bool const isFree = co_await MayLeaveInterruptedQuest();
    if (!isFree)
        co_return;
    auto const isWanted = co_await DialogManager::Open<StageWindow>(stage);
    if (isWanted != WindowResult::Ok)
        co_return;
    bool const isReady = co_await ChooseSquads(stage);
    if (!isReady)
        co_return;
    auto const quest = co_await begin();
    if (quest)
        co_await Fight(battleStageId);
}

}

Task<> PlayStage(int stageId)
{
    bool const isFree = co_await MayLeaveInterruptedQuest();
    auto const stage = isFree ? RuntimeData::Instance()->questMainData.getQuestStageById(stageId) : nullptr;
    if (!stage)
        co_return;
    SortieStage const shown(*stage);
    auto const isWanted = co_await DialogManager::Open<StageWindow>(shown);
    if (isWanted != WindowResult::Ok)
        co_return;
    if (stage->master.difficulty == int(data::rt::Difficulty::Hard) && RuntimeData::Instance()->questMainData.challengesLeft() < 1)
    {
        std::string const text = "今日はもうハードに挑戦できません。";
        co_await DialogManager::Open<ConfirmWindowOk>(text);
        co_return;
    }
    bool const isReady = co_await ChooseSquads(shown);
    if (!isReady)
        co_return;
    auto const quest = co_await Api<QuestApi>().MainQuestStart(stageId);
    if (!quest)
        co_return;
    if (stage->master.simulationId != 0)
        co_return SceneManager::Open<SimulationSceneArgument>();
    co_await Fight(stage->master.battleStageId);
}

Task<> PlayMaterialStage(int stageId)
{
    auto const stage = RuntimeData::Instance()->materialQuestData.getQuestStageById(stageId);
    if (!stage)
        return {};
    return PlayBattle(SortieStage(*stage), stage->master.battleId, [stageId] { return Api<QuestApi>().MaterialQuestStart(stageId); });
}

Task<> PlayTowerFloor(int stageId)
{
    auto const* floor = Master::HiveStageMaster::GetById(stageId);
    if (!floor)
        return {};
    return PlayBattle(SortieStage(*floor), floor->battleId, [stageId] { return Api<QuestApi>().StartHive(stageId); });
}

Task<> PlayTicketStage(int stageId)
{
    auto const stage = RuntimeData::Instance()->ticketQuestData.getQuestStageById(stageId);
    if (!stage)
        return {};
    return PlayBattle(SortieStage(*stage), stage->master.battleStageId, [stageId] { return Api<QuestApi>().TicketQuestStart(stageId); });
}

}
