// Writes into the log what is loaded of the player's squads, maps, quests and stories.
#include "data/quest/EventData.h"
#include "data/quest/ExpeditionData.h"
#include "data/quest/QuestMainData.h"
#include "data/quest/SideQuests.h"
#include "data/quest/SimulationMap.h"
#include "data/quest/SortieData.h"
#include "data/quest/StoryData.h"
#include "data/runtime/RuntimeData.h"
#include "data/user/UserData.h"
#include "devkit/play/PlayCommands.h"
#include "platform/Log.h"
#include "utility/Sequences.h"

namespace ziz::devkit {

namespace {

/// What `text` says of each, one after the other.
template <class Range, class Text>
std::string Each(Range const& range, Text text)
{
    std::string all;
    for (auto const& one : range)
        all += text(one);
    return all;
}

std::string Goods(std::vector<data::rt::ItemContainer> const& goods)
{
    return Each(goods, [](auto const& each) { return fmt::format("[{}x{}]", each.Name(), each.amount); });
}

/// The same of every kind of stage; `place` says where it stands.
template <class Stages, class Place>
std::string TextOf(Stages const& stages, Place place)
{
    return Each(stages, [&](auto const& stage) {
        return fmt::format("  {}:dif={}:clear={}:{}:Drops:{}:Rewards:{}\n", place(stage->master), ToString(Difficulty(stage->master.difficulty)), stage->cleared(),
                           stage->subtitle(), Goods(stage->StageDrops()), Goods(stage->StageRewards()));
    });
}

std::string InChapter(Master::StageRecord const& stage) { return fmt::format("chap={}:num={}", stage.chapterId, stage.stageNumber); }

std::string Quests(RuntimeData const& runtime)
{
    auto const& main = runtime.questMainData;
    return fmt::format("Quest:{}/{}\n", UserData::Instance()->userQuestStatus->challengesToday, ServerConstants::Instance().challengesLimit) +
           Each(main.chapters, [&](auto const& chapter) {
               int const id = chapter.chapterId();
               return fmt::format("chap={}:clear={}:{}:BG:{}\n", id, chapter.cleared(), chapter.master.title, chapter.master.stageBg) +
                      TextOf(main.getQuestStage(id, Difficulty::Normal), InChapter) + TextOf(main.getQuestStage(id, Difficulty::Hard), InChapter);
           }) +
           "チケットクエスト\n" + Each(runtime.ticketQuestData.quests, [](auto const& quest) {
               return fmt::format("{}:{}\n", quest.master.title, quest.master.ticketId) + TextOf(quest.stages, [](auto const& stage) {
                   return fmt::format("quest={}:{}({})", stage.ticketQuestId, stage.ticketId, stage.ticketQuantity);
               });
           }) +
           "マテリアルクエスト\n" + Each(runtime.materialQuestData.quests, [](auto const& quest) {
               return fmt::format("{}:({}/{})\n", quest.master.title, quest.times, quest.master.limit) +
                      TextOf(quest.stages, [](auto const& stage) { return fmt::format("Stage={}", stage.id); });
           }) +
           Each(runtime.eventGroupData.events, [](auto const& event) { return event->master.title + "\n" + TextOf(event->stages, InChapter); });
}

std::string Stories(RuntimeData const& runtime)
{
    return Each(runtime.storyData.Stories, [](auto const& story) {
        return fmt::format("{}:{}:{}:{}\n", story.master.name, story.master.label, story.master.isMiniAdv, story.master.labelSummary);
    });
}

std::string Expeditions(RuntimeData const& runtime)
{
    return Each(runtime.expeditionData.Expedtions, [](auto const& away) {
        auto const& master = away->master;
        return fmt::format("{}:{}:{}:{}:{}\n- {}\n- {}\n- {}\n", master.title, OrDefault(Master::QuestStageMaster::GetById(master.questId)).subtitle,
                           ToString(master.expeditionType), ToString(master.expeditionKind), away->record->completedTime.Date(),
                           Each(away->Characters(), [](auto const& pilot) { return pilot ? pilot->MasterRow().Name() + " " : ""; }), Goods(away->Rewards()),
                           Each(away->Conditions(), [](auto const* condition) { return fmt::format("{}:{} ", condition->title, condition->ConditionValue1()); }));
    });
}

std::string Map(RuntimeData const& runtime)
{
    auto const& map = runtime.simulationData.map;
    if (!map)
        return "none";
    auto const& master = map->master;
    return fmt::format("シミュレーション\n{}:{}:{}\n", master.simulationId, master.playerUnitInitMassId_1, master.playerUnitInitMassId_2) +
           Each(map->Masses, [](auto const& square) {
               return fmt::format("{}:{}:{}:{}\n", square.master.id, square.master.simulationId, ToString(square.master.massType), ToString(square.master.itemMassType));
           }) +
           Each(map->EnemyGroupInfo, [](auto const& group) {
               size_t place = 0;
               return fmt::format("{}:{}:{}:{}:{}\n", group->placed.id, group->placed.simulationId, group->unitNum(),
                                  group->group.simulationEnemyId, group->group.unitId) +
                      Each(group->enemies, [&](auto const& enemy) {
                          return fmt::format("    {}:{}:{}:{}\n", enemy.master.id, enemy.master.Name(), enemy.appearanceRate, group->encountered(place++));
                      });
           });
}

/// tell squads | map | quests | stories | expeditions
Task<> Tell(PlayScript&, PlayScript::Words const& words)
{
    using Subject = std::pair<std::string_view, std::string (*)(RuntimeData const&)>;
    static constexpr Subject subjects[] = {
        {"squads", [](RuntimeData const& runtime) { return runtime.sortieData.Text(); }},
        {"map", Map}, {"quests", Quests}, {"stories", Stories}, {"expeditions", Expeditions}};
    auto const* subject = FirstWith(subjects, std::string_view(WordAt(words, 1, "what is loaded")), &Subject::first);
    if (!subject)
        throw PlayScript::Failure(fmt::format("nothing is told of \"{}\"", words[1]));
    Log("{}", subject->second(*RuntimeData::Instance()));
    return {};
}

}

static PlayScript::Family const family([] { PlayScript::AddCommand("tell", Tell); });

}
