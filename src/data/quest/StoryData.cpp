#include "data/quest/StoryData.h"

#include "data/local/UserPlayedAdvData.h"
#include "framework/store/LocalDataModel.h"
#include "master/quest/QuestStage.h"
#include "utility/Sequences.h"

namespace data::rt {

namespace {

Master::StageRecord const& StageOf(Master::StoryRecord const& story)
{
    return OrDefault(story.questKind == StoryQuestKind::MainQuest ? Master::QuestStageMaster::GetById(story.questId) : nullptr);
}

}

int Story::chapter() const { return StageOf(master).chapterId; }
int Story::stage() const { return StageOf(master).stageNumber; }
std::string const& Story::stageTitle() const { return StageOf(master).subtitle; }
std::string Story::chapterTitle() const { return OrDefault(Master::QuestChapterMaster::GetById(chapter())).title; }

void StoryData::reload()
{
    auto const played = LocalDataModel::Get<LocalData::UserPlayedAdvData>();
    Stories.clear();
    for (auto const* master : Master::StoryMaster::GetAllRecords())
        Stories.push_back({*master, played->Contains(master->id)});
}

Story* StoryData::getStory(int storyId)
{
    return FirstWith(Stories, storyId, &Story::storyId);
}

void StoryData::RecordPlay(int storyId)
{
    auto* story = getStory(storyId);
    if (!story)
        return;
    auto const played = LocalDataModel::Get<LocalData::UserPlayedAdvData>();
    if (played->Apend(storyId))
        played->Save();
    story->IsPlayed = true;
}

}
