#include "data/quest/QuestMainData.h"

#include "data/local/UserIngameData.h"
#include "data/user/UserData.h"
#include "framework/store/LocalDataModel.h"
#include "utility/Sequences.h"

namespace data::rt {

namespace {

auto LastQuest()
{
    return LocalDataModel::Get<LocalData::UserIngameData>();
}

int ChapterNumber(QuestStage const& stage)
{
    return OrDefault(Master::QuestChapterMaster::GetById(stage.master.chapterId)).chapterNumber;
}

}

void QuestMainData::Reload()
{
    auto const& user = *UserData::Instance();
    stages.clear();
    for (auto const* master : Master::QuestStageMaster::GetAllRecords())
        stages.push_back(std::make_shared<QuestStage>(*master, user.userQuestStageData.Get(master->id)));
    std::ranges::stable_sort(stages, {}, [](auto const& stage) {
        return std::tuple(ChapterNumber(*stage), stage->master.stageNumber, stage->master.difficulty);
    });

    chapters.clear();
    for (auto const* master : Master::QuestChapterMaster::GetAllRecords())
    {
        auto progress = user.userQuestChapterData.Get(master->id);
        chapters.push_back({*master, progress ? progress : std::make_shared<UserQuestChapter>()});
    }
}

int QuestMainData::ReachedChapter() const
{
    int highest = 0;
    for (auto const& stage : stages)
        highest = std::max(highest, stage->master.chapterId);
    return highest;
}

QuestChapter const* QuestMainData::getChapter(int chapterId) const
{
    return FirstWith(chapters, chapterId, &QuestChapter::chapterId);
}

std::shared_ptr<QuestStage> QuestMainData::StageToPlay(Difficulty difficulty) const
{
    std::shared_ptr<QuestStage> last;
    for (auto const& stage : stages)
        if (stage->master.difficulty == int(difficulty) && stage->isOpen())
        {
            last = stage;
            if (!stage->cleared())
                break;
        }
    return last;
}

int QuestMainData::challengesLeft() const
{
    auto const& status = *UserData::Instance()->userQuestStatus;
    int const limit = ServerConstants::Instance().challengesLimit;
    int const free = limit - status.challengesToday;
    return free > 0 ? free : std::max(free + status.paidChallengesToday, 0);
}

int QuestMainData::purchasesLeft() const
{
    auto const& constants = ServerConstants::Instance();
    int const unit = constants.paidChallengesUnit;
    int const bought = UserData::Instance()->userQuestStatus->paidChallengesToday;
    return unit > 0 ? std::max((constants.paidChallengesLimit * unit - bought) / unit, 0) : 0;
}

QuestType QuestTopData::LastQuestType() { return LastQuest()->Last().type; }
int QuestTopData::LastQuestStageId() { return LastQuest()->Last().stageId; }

}
