// A cleared stage that the squads play again and again, up to as many times as the server allows.
#pragma once

#include "master/Enums.h"
#include "platform/Enum.h"

namespace ziz {

/// Why a stage can't be played so, or no longer.
ENUM(RepeatStop, None, NotCompleteEvaluation, UseMercenary, ForceStoryPlay, StaminaEmpty, CountMax, WeaponOver, EventEnd, ChallengesLimit)

class RepeatPlay
{
public:
    bool IsOn() const { return isOn; }
    int Count() const { return count; }  ///< so often already

    /// `None` if it is on now.
    RepeatStop Start(QuestType type, int stageId);
    void Stop() { *this = {}; }
    /// What keeps the stage from being begun once more: also room for weapons, tries, fuel, and that it was played often enough.
    /// With a map it is begun even then: there the player leads again.
    RepeatStop WhyNotAgain(QuestType type, int stageId) const;
    /// It is begun once more.
    void CountPlay() { ++count; }
    void Recount() { count = 0; }

    static int Max();
    /// Of an event whose quests have no map the squads of the next sortie count, otherwise those that are out.
    static RepeatStop WhyNot(QuestType type, int stageId);
    /// What the player is told; a full hangar has a window of its own.
    static std::string Notice(RepeatStop reason);

private:
    bool isOn = false;
    int count = 0;
};

}
