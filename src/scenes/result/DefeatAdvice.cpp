#include "scenes/result/DefeatAdvice.h"

#include "app/scene/Ways.h"
#include "app/scene/argument/HungerTopSceneArgument.h"
#include "app/scene/argument/OrganizeSceneArgument.h"
#include "app/window/DialogManager.h"
#include "app/window/MessageWindow.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieData.h"
#include "data/quest/StageBattles.h"
#include "data/quest/StageTries.h"
#include "data/runtime/RuntimeData.h"
#include "master/battle/Enemy.h"
#include "rules/DamageCalcParams.h"
#include "ui/kit/Marks.h"

namespace ziz {

namespace {

constexpr AttributeType colours[] = {AttributeType::RED, AttributeType::GREEN, AttributeType::BLUE};

int EnemiesOf(AttributeType attribute, int battleStageId)
{
    int count = 0;
    for (auto const* met : data::rt::BattleEnemiesOf({battleStageId}))
        if (Master::OrDefault(Master::EnemyMaster::GetById(met->enemyId)).attribute == attribute)
            count += met->enemyAppear;
    return count;
}

int PilotsOf(AttributeType attribute, int sortieGroup)
{
    auto const squad = RuntimeData::Instance()->sortieData.getGroup(sortieGroup);
    auto const has = [&](auto const& unit) { return unit.Character() && unit.Character()->MasterRow().attribute == attribute; };
    return squad ? int(std::ranges::count_if(squad->Units, has)) : 0;
}

/// Colours first; who has the right ones needs strength.
std::string AdviceOn(data::rt::BattleResultData const& lost)
{
    constexpr int enough = 2;
    auto const most = std::ranges::max(colours, {}, [&](auto colour) { return EnemiesOf(colour, lost.battleStageId); });
    for (auto const colour : colours)
        if (Battle::GetEffectiveness(colour, most) == Battle::Effectiveness::SUPERIORITY && PilotsOf(colour, lost.sortieGroupId) < enough)
            return fmt::format("敵には{}が多いようです。\n{}の操縦士をふやすと、戦いやすくなります。", ToLabelName(most), ToLabelName(colour));
    return "操縦士と兵装をきたえて、\nもう一度いどみましょう。";
}

bool HasLimitedTries(QuestType type, int stageId)
{
    return type == QuestType::Material || data::rt::TriesLeft(type, stageId).has_value();
}

/// Ok leads to the squads, Ignore to the hangar.
class DefeatWindow : public MessageWindow
{
public:
    void Prepare(std::string advice)
    {
        using enum WindowResult;
        Fill("作戦を見直しましょう", std::move(advice), {{Cancel, "閉じる"}, {Ignore, "格納庫へ"}, {Ok, "部隊を見直す"}});
        if (HasLimitedTries(data::rt::QuestTopData::LastQuestType(), data::rt::QuestTopData::LastQuestStageId()))
            ShowNote("今日の挑戦回数は減っていません。");
    }
};
CONTENT_COMPONENT(DefeatWindow)

}

Task<NextScreen> AdviseAfterDefeat()
{
    auto const advice = AdviceOn(RuntimeData::Instance()->battleResultData);
    auto const answer = co_await DialogManager::Open<DefeatWindow>(advice);
    if (answer == WindowResult::Ok)
        co_return [] { Ways::To<OrganizeSceneArgument>(); };
    if (answer == WindowResult::Ignore)
        co_return [] { Ways::To<HungerTopSceneArgument>(); };
    co_return nullptr;
}

}
