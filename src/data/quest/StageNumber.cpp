#include "data/quest/StageNumber.h"

namespace data::rt {

std::string StageNumber(ziz::Master::StageRecord const& stage)
{
    using namespace ziz;
    return fmt::format("{}-{}", Master::OrDefault(Master::QuestChapterMaster::GetById(stage.chapterId)).chapterNumber, stage.stageNumber);
}

}
