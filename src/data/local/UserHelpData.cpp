#include "data/local/UserHelpData.h"

#include "data/system/TutorialManager.h"
#include "master/text/Help.h"
#include "utility/Sequences.h"

namespace ziz::LocalData {

bool UserHelpData::GetReadInfo(int helpId, int count) const
{
    if (!TutorialManager::Instance().IsEnd())
        return true;
    auto const* info = FirstWith(helpReadInfos, helpId, &HelpReadInfo::helpId);
    return info && info->count == count;
}

/// The place of a topic's mark; past the last one if it has none.
static size_t MarkOf(int helpId)
{
    auto const* topic = Master::HelpListMaster::GetByHelpId(helpId);
    return topic ? size_t(topic->id) : std::numeric_limits<size_t>::max();
}

bool UserHelpData::IsViewed(int helpId) const
{
    auto const mark = MarkOf(helpId);
    return mark < viewed.size() && viewed[mark];
}

void UserHelpData::SetViewed(int helpId, bool isViewed)
{
    if (auto const mark = MarkOf(helpId); mark < viewed.size())
        viewed[mark] = isViewed;
}

void UserHelpData::SetReadInfo(int helpId, int count)
{
    auto* info = FirstWith(helpReadInfos, helpId, &HelpReadInfo::helpId);
    if (!info)
        info = &helpReadInfos.emplace_back();
    *info = {helpId, count};
    Save();
}

}
