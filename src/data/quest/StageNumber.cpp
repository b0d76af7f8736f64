#include "data/quest/StageNumber.h"

#include "master/quest/Difficulty.h"

namespace data::rt {

std::string StageNumber(ziz::Master::StageRecord const& stage)
{
    using namespace ziz;
    return fmt::format("{}-{}", Master::OrDefault(Master::QuestChapterMaster::GetById(stage.chapterId)).chapterNumber, stage.stageNumber);
}

std::string StageWithDifficulty(ziz::Master::StageRecord const& stage)
{
    return StageNumber(stage) + (stage.difficulty == int(ziz::Difficulty::Hard) ? " ハード" : "");
}

}
