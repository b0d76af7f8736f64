#include "data/local/UserHelpData.h"

#include "data/system/TutorialManager.h"
#include "utility/Sequences.h"

namespace ziz::LocalData {

bool UserHelpData::GetReadInfo(int helpId, int count) const
{
    if (!TutorialManager::Instance().IsEnd())
        return true;
    auto const* info = FirstWith(helpReadInfos, helpId, &HelpReadInfo::helpId);
    return info && info->count == count;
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
