// The main quest: its chapters and stages, and the tries at hard stages that are left today.
#pragma once

#include "data/quest/StageView.h"
#include "data/system/ServerConstants.h"

namespace data::rt {

struct QuestChapter
{
    Master::QuestChapterRecord const& master;
    std::shared_ptr<UserQuestChapter> progress;  ///< never null

    int chapterId() const { return master.id; }
    bool cleared() const { return progress->cleared; }
};

class QuestMainData
{
public:
    void Reload();

    std::vector<QuestChapter> chapters;
    StageList<QuestStage> stages;  ///< by chapter, number and difficulty

    /// The highest that has stages, whether the player can go there yet or not.
    int ReachedChapter() const;

    /// Null for one that doesn't exist.
    QuestChapter const* getChapter(int chapterId) const;
    std::shared_ptr<QuestStage> getQuestStageById(int questId) const { return FindStage(stages, questId); }
    /// What the stage choice shows: the cleared ones and the next.
    StageList<QuestStage> getQuestStage(int chapterId, Difficulty difficulty) const { return ShownStages(stages, chapterId, int(difficulty)); }
    /// The first that the player can play and hasn't cleared, else the last that he can play. Null if none is open.
    std::shared_ptr<QuestStage> StageToPlay(Difficulty difficulty) const;

    /// Tries at hard stages. One purchase brings `paidChallengesUnit` of them.
    int challengesLeft() const;
    int purchasesLeft() const;
};

/// The quest that was played last.
struct QuestTopData
{
    static QuestType LastQuestType();
    static int LastQuestStageId();
};

}
