// What the tables and their derived members know, in words: one view for each kind of thing.
#pragma once

#include "Words.h"
#include "master/quest/QuestStage.h"

namespace ziz::Master {

/// What a view may be asked for besides a number; 0: it decides itself.
struct Wanted
{
    int rank = 0;  ///< or limit-break stage
    int level = 0;
};

struct View
{
    std::string_view name;
    std::vector<int> (*getNumbers)();
    void (*print)(int number, Wanted const& wanted);
};

/// The numbers that a table has in this member, each once.
template <class Master, auto Member = &Master::Record::id>
std::vector<int> NumbersOf()
{
    std::vector<int> numbers;
    for (auto const* row : Master::GetAllRecords())
        if (std::ranges::find(numbers, row->*Member) == numbers.end())
            numbers.push_back(row->*Member);
    return numbers;
}

void PrintPilot(int number, Wanted const& wanted);
void PrintZur(int number, Wanted const& wanted);
void PrintWeapon(int number, Wanted const& wanted);

std::vector<int> GetSkillNumbers();
/// A skill of pilots or ZURs, or a passive one: their numbers differ.
void PrintSkill(int number, Wanted const& wanted);
/// In one line.
std::string SkillLine(int number, int rank);

void PrintEnemy(int number, Wanted const& wanted);
void PrintStage(int number, Wanted const& wanted);
void PrintMap(int number, Wanted const& wanted);
void PrintEvent(int number, Wanted const& wanted);
void PrintBossrush(int number, Wanted const& wanted);
void PrintTower(int number, Wanted const& wanted);
void PrintExpedition(int number, Wanted const& wanted);

void PrintItem(int number, Wanted const& wanted);
void PrintGacha(int number, Wanted const& wanted);

// What several of them tell.
void PrintBattle(int depth, int battleStageId);
void PrintStage(int depth, StageRecord const& stage);

}
