// What the player has chosen for the quest that he is about to begin: who goes, with whose help, and how often. Nothing of it reaches another.
#pragma once

#include "data/local/UserSortieLendingData.h"
#include "data/quest/BackgroundRepeatData.h"
#include "data/quest/RepeatPlay.h"
#include "data/quest/SortieSquads.h"

namespace ziz {

class NextSortie
{
public:
    /// Takes the place of any other. It ends with whoever keeps it: the windows or the screen on which the player chooses.
    static std::shared_ptr<NextSortie> Open(QuestType type, int stageId, data::rt::SortieSquads const& squads = {});
    /// Null while nothing is being chosen.
    static std::shared_ptr<NextSortie> Current();
    /// The unit that another player lends for it. While nothing is being chosen, the one that is out on the running quest.
    static LocalData::LentUnit const& Lent();

    /// Who is lent to a quest that begins now; an empty one if his squad stays.
    static LocalData::LentUnit LentTo(QuestType type, int stageId);
    /// The server has said yes: the quest is played as was chosen for it, else once and by hand.
    static void HandOver(QuestType type, int stageId);

    data::rt::SortieSquads const& Squads() const { return squads; }
    /// The player finds them again, though he may not go now.
    void Choose(data::rt::SortieSquads const& chosen);

    /// It ends all repeats: nobody lends a unit for more than one play.
    void Borrow(int squad, int place, LocalOrg const& unit, bool isMutualFollow);
    void GiveBack() { lent = {}; }
    /// Whether the lent unit goes. It stays with its squad when the player chooses another.
    bool IsHelped() const;

    RepeatPlay repeat;
    data::rt::BackgroundRepeatState background{};

private:
    /// Null if nothing is being chosen for this quest.
    static std::shared_ptr<NextSortie> For(QuestType type, int stageId);
    void EndRepeats();

    QuestType type{};
    int stageId = 0;
    data::rt::SortieSquads squads;
    LocalData::LentUnit lent;
};

}
