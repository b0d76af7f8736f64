#include "data/quest/RepeatPlay.h"

#include "data/local/UserConfigData.h"
#include "data/local/UserIngameData.h"
#include "data/quest/EventData.h"
#include "data/quest/NextSortie.h"
#include "data/quest/QuestCourse.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieData.h"
#include "data/quest/StageTries.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

namespace {

bool IsAnyoneLentOnSortie()
{
    auto const isLent = [](data::rt::SortiePlayerUnit const& unit) {
        auto const pilot = unit.Character();
        return pilot && UserData::Instance()->IsLending(*pilot->UserData());
    };
    return std::ranges::any_of(RuntimeData::Instance()->sortieData.Groups, [&](auto const& group) { return std::ranges::any_of(group->Units, isLent); });
}

}

int RepeatPlay::Max() { return ServerConstants::Instance().repeatMax; }

RepeatStop RepeatPlay::WhyNot(QuestType type, int stageId)
{
    auto const& runtime = *RuntimeData::Instance();
    auto const eventStage = type == QuestType::Event ? runtime.eventGroupData.GetEventQuestStage(stageId) : nullptr;
    auto const event = eventStage ? runtime.eventGroupData.GetEventData(eventStage->master.eventId) : nullptr;
    if (type == QuestType::Event && (!event || !event->isEventActive()))
        return RepeatStop::EventEnd;

    bool const hasMap = data::rt::HasMap(type, stageId);
    auto const next = NextSortie::Current();
    if (hasMap ? IsAnyoneLentOnSortie() : next && next->IsHelped())
        return RepeatStop::UseMercenary;

    auto const mainStage = type == QuestType::Main ? runtime.questMainData.getQuestStageById(stageId) : nullptr;
    bool const hasAllStars = eventStage ? eventStage->hasAllEvaluations() : mainStage && mainStage->hasAllEvaluations();
    if (!hasAllStars)
        return RepeatStop::NotCompleteEvaluation;
    return !hasMap && LocalDataModel::Get<LocalData::UserConfigData>()->forceStoryPlay ? RepeatStop::ForceStoryPlay : RepeatStop::None;
}

RepeatStop RepeatPlay::Start(QuestType type, int stageId)
{
    auto const reason = WhyNot(type, stageId);
    if (reason != RepeatStop::None)
        Stop();
    isOn = reason == RepeatStop::None;
    return reason;
}

RepeatStop RepeatPlay::WhyNotAgain(QuestType type, int stageId) const
{
    if (data::rt::TriesLeft(type, stageId) == 0)
        return RepeatStop::ChallengesLimit;
    auto const& runtime = *RuntimeData::Instance();
    auto const stage = data::rt::DemandsOf(type, stageId);
    auto const squad = LocalDataModel::Get<LocalData::UserIngameData>()->SortieSquad(1);
    int const fuel = stage ? FuelToBegin(*stage, data::rt::UnitsOfSquad(squad), false) : 0;
    if (runtime.userStatus.Stamina() < fuel)
        return RepeatStop::StaminaEmpty;
    bool const isLastPlay = count + 1 >= Max();
    if (isLastPlay && !data::rt::HasMap(type, stageId))
        return RepeatStop::CountMax;
    if (auto const reason = WhyNot(type, stageId); reason != RepeatStop::None)
        return reason;
    return int(runtime.weapons.size()) >= runtime.userStatus->inventoryWeaponMax ? RepeatStop::WeaponOver : RepeatStop::None;
}

std::string RepeatPlay::Notice(RepeatStop reason)
{
    switch (reason)
    {
    case RepeatStop::NotCompleteEvaluation: return "★★★でクリアすると\n自動進軍のリピート化が解放されます。";
    case RepeatStop::UseMercenary: return "部隊に傭兵が参加しているので、\n自動進軍をリピート化できません。";
    case RepeatStop::ForceStoryPlay: return "「STORYを見る」にチェックが入っているので\n自動進軍をリピート化できません。";
    case RepeatStop::StaminaEmpty: return "燃料が足りなくなりました。\n\nリピート中の自動進軍を終了します。";
    case RepeatStop::CountMax: return fmt::format("リピート上限である{}回に達しました。\n\nリピート中の自動進軍を中断します。", Max());
    case RepeatStop::EventEnd: return "イベントが終了しました。\n\nリピート中の自動進軍を終了します。";
    case RepeatStop::ChallengesLimit: return "挑戦回数が足りません。\n\nリピート中の自動進軍を終了します。";
    default: return "";
    }
}

}
