// A cleared quest that the server plays again and again by itself, after the player has played it once by hand.
#pragma once

#include "data/quest/BattleResultData.h"
#include "data/user/QuestRecords.h"

namespace data::rt {

ENUM(BackgroundRepeatState,
     None,
     FirstLoop,    // the player plays it himself
     RepeatStart,  // the server plays
     RepeatEnd,    // as often as is allowed
     RepeatBreak)  // by maintenance, or because the event is over

class BackgroundRepeatData
{
public:
    /// A battle of the quest as the player fought it.
    struct BattleStageData
    {
        int battleStageId = 0;
        int organizeNumber = 0;  ///< the squad
        bool isFinalBattle = false;
    };

    BackgroundRepeatState state{};
    int64_t questStartTime = 0, questEndTime = 0;    ///< of the player's own play, in Unix seconds
    int64_t battleStartTime = 0, battleEndTime = 0;  ///< of its last battle
    std::vector<BattleStageData> battleStageList;    ///< each stage once

    // What the server tells.
    int clearTime = 0;  ///< seconds for one play
    int currentCount = 0, maxCount = 0;
    int64_t startTime = 0, endTime = 0;

    /// All that came of it, once it has ended.
    BattleResultData result;
    std::vector<Records<UserCharacter>> userCharacterList;  ///< the pilots of each squad, which may have changed since

    bool IsBackgroundRepeat() const { return state != BackgroundRepeatState::None; }
    void Clear() { *this = {}; }
    void AddBattleStage(int battleStageId, int organizeNumber, bool isFinalBattle);
    /// Takes what the server says of it. A repeat that it doesn't know is over.
    void Take(UserBackgroundRepeat const& told);
    /// How long one play takes, as the player has shown.
    int PlayedSeconds(bool isMainQuest) const;
};

}
