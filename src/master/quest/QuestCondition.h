// How a quest is won, lost and rated. The stages of every kind of quest name these rows.
#pragma once

#include "master/Table.h"
#include "platform/Enum.h"

namespace ziz {

/// What earns a star: a victory, no more than `value` units lost in a group, no more than `value` turns,
/// all enemies defeated, no more than `value` units in the squad.
ENUM(QuestAchivementType, StageClear = 1, PlayerDead, Turn, EnemyAllDestroy, SortieUnitNum)
ENUM(QuestVictoryConditionType, AllDestroy = 1, Boss)

/// `Turn`: more than `value` turns have passed.
ENUM(QuestLoseConditionType, PlayerAllDestroy = 1, Turn)

}

namespace ziz::Master {

template <class Kind>
struct QuestConditionRecord
{
    int id = 0;
    std::string title;
    Kind type{};
    int value = 0;

    FIELDS(QuestConditionRecord, id, title, type, value)
};

using QuestAchivementRecord = QuestConditionRecord<QuestAchivementType>;
using QuestVictoryConditionRecord = QuestConditionRecord<QuestVictoryConditionType>;
using QuestLoseConditionRecord = QuestConditionRecord<QuestLoseConditionType>;

class QuestAchivementMaster : public Table<QuestAchivementMaster, int, QuestAchivementRecord>
{
public:
    static constexpr std::string_view FileName = "QuestAchivementData";
};

/// Conditions of which a stage has exactly one.
template <class Derived, class Record>
class StageConditionTable : public Table<Derived, int, Record>
{
public:
    /// A stage that names none, by 0, has the first of the table.
    static Record const& OfStage(int id)
    {
        auto const& rows = StageConditionTable::GetAllRecords();
        if (id == 0 && !rows.empty())
            return *rows.front();
        return OrDefault(StageConditionTable::GetById(id));
    }
};

class QuestVictoryConditionMaster : public StageConditionTable<QuestVictoryConditionMaster, QuestVictoryConditionRecord>
{
public:
    static constexpr std::string_view FileName = "QuestVictoryConditionData";
};

class QuestLoseConditionMaster : public StageConditionTable<QuestLoseConditionMaster, QuestLoseConditionRecord>
{
public:
    static constexpr std::string_view FileName = "QuestLoseConditionData";
};

}
