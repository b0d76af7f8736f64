#include "data/quest/BackgroundRepeatData.h"

#include "utility/Sequences.h"

namespace data::rt {

void BackgroundRepeatData::AddBattleStage(int battleStageId, int organizeNumber, bool isFinalBattle)
{
    BattleStageData const battle{battleStageId, organizeNumber, isFinalBattle};
    if (auto* known = FirstWith(battleStageList, battleStageId, &BattleStageData::battleStageId))
        *known = battle;
    else
        battleStageList.push_back(battle);
}

void BackgroundRepeatData::Take(UserBackgroundRepeat const& told)
{
    if (told.battleState == 0)
        return Clear();
    state = BackgroundRepeatState(told.battleState + 1);
    clearTime = told.questClearTime;
    currentCount = told.playCount;
    maxCount = told.maxPlayCount;
    startTime = told.startDate.UnixTime();
    endTime = told.endDate.UnixTime();
}

int BackgroundRepeatData::PlayedSeconds(bool isMainQuest) const
{
    return int(isMainQuest ? questEndTime - questStartTime : battleEndTime - battleStartTime);
}

}
