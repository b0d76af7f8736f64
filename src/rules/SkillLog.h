// Which starts and ends of skills the player is told, and as whose.
#pragma once

#include "rules/Surroundings.h"
#include "rules/UnitStats.h"

#include <set>

namespace ziz::Battle {

ENUM(LogSkillType, None, PilotActive, PilotPassive, PilotExPassive, ZurActive, ZurPassive1, ZurPassive2)
LABELS(LogSkillType, {LogSkillType::PilotActive, "操縦士スキル"}, {LogSkillType::PilotPassive, "操縦士パッシブ"},
       {LogSkillType::PilotExPassive, "操縦士Exパッシブ"}, {LogSkillType::ZurActive, "機体スキル"},
       {LogSkillType::ZurPassive1, "機体パッシブ"}, {LogSkillType::ZurPassive2, "機体パッシブ"})

class SkillLog
{
public:
    struct Line
    {
        int unitNumber;
        LogSkillType type;
        LogSkillStatus status;
    };

    /// None if it is not worth a word. An end is told only after its start, and of the same unit.
    std::optional<Line> Tell(UnitStats const& unit, LogSkillStatus status, BuffParam const& buff);

    /// A unit's own buff inflicts this state: what that one starts needs no word.
    void Ignore(int abnormalId) { ignored.insert(abnormalId); }

private:
    std::set<int> ignored;
    std::vector<std::pair<int, UnitStats const*>> told;  ///< base skills whose start was told
};

}
