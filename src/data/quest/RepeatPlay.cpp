#include "data/quest/RepeatPlay.h"

#include "data/local/UserConfigData.h"
#include "data/quest/EventData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SortieData.h"
#include "data/quest/SortieSession.h"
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

bool IsAnyoneChosen()
{
    auto const& session = RuntimeData::Instance()->sortieSession;
    return session.mercenaryUser || std::ranges::any_of(session.mercenaryUsers, [](auto const& user) { return user != nullptr; });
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

    bool const hasMap = !event || event->master.skipSimulation == 0;
    if (hasMap ? IsAnyoneLentOnSortie() : IsAnyoneChosen())
        return RepeatStop::UseMercenary;

    auto const mainStage = type == QuestType::Main ? runtime.questMainData.getQuestStageById(stageId) : nullptr;
    bool const hasAllStars = eventStage ? eventStage->hasAllEvaluations() : mainStage && mainStage->hasAllEvaluations();
    if (!hasAllStars)
        return RepeatStop::NotCompleteEvaluation;
    if (!hasMap && LocalDataModel::Get<LocalData::UserConfigData>()->forceStoryPlay)
        return RepeatStop::ForceStoryPlay;
    return int(runtime.weapons.size()) < runtime.userStatus->inventoryWeaponMax ? RepeatStop::None : RepeatStop::WeaponOver;
}

RepeatStop RepeatPlay::Start(QuestType type, int stageId)
{
    auto const reason = WhyNot(type, stageId);
    if (reason != RepeatStop::None)
        Stop();
    isOn = reason == RepeatStop::None;
    return reason;
}

RepeatStop RepeatPlay::CountPlay()
{
    count = std::min(count + 1, Max());
    return count < Max() ? RepeatStop::None : RepeatStop::CountMax;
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
    case RepeatStop::WeaponOver: return "兵装の所持数が上限に達しています。\n\nリピート中の自動進軍を終了します。";
    case RepeatStop::EventEnd: return "イベントが終了しました。\n\nリピート中の自動進軍を終了します。";
    case RepeatStop::ChallengesLimit: return "挑戦回数が足りません。\n\nリピート中の自動進軍を終了します。";
    default: return "";
    }
}

}
