/*
 * Describes one pilot at one limit-break stage and one level. The stage is chosen first, from the
 * rank or level asked for, and the level then defaults to the highest of that stage. Strength,
 * experience, skills and costs all follow from these two choices.
 */
#include "Views.h"

#include "master/character/CharacterLimitBreak.h"
#include "master/character/Experience.h"

namespace ziz::Master {

namespace {

/// The stage that is asked for; else the first in which the level can be reached, or the last.
CharacterRecord const& StageFor(CharacterMaster::Rows const& stages, Wanted const& wanted)
{
    // A rank takes precedence over a level. If the stages end at levels 60, 70 and 80, level 65
    // picks the second; with neither given, level 0 fits the first.
    auto fits = [&](auto const* row) {
        return wanted.rank ? row->exceedLimitStage == wanted.rank : row->levelMax >= wanted.level;
    };
    auto found = std::ranges::find_if(stages, fits);
    // A rank or level beyond all stages ends at the last one, so the list must not be empty.
    return found == stages.end() ? *stages.back() : **found;
}

void PrintStrength(CharacterRecord const& pilot, int level)
{
    // The names are bound by position, so their order must follow that of the members
    // CalcBaseParameter returns; a swap would compile and print wrong labels.
    auto const& [fighting, shooting, hit, avoidance, hp, critical, criticalDamage, abnormal] = pilot.CalcBaseParameter(level);
    Line(1, "Level {} of {}: fighting {}, shooting {}, hit {}, avoidance {}, HP {}, critical {}%, then +{}% damage", level,
         pilot.levelMax, fighting, shooting, hit, avoidance, hp, critical, criticalDamage);
}

void PrintLimitBreaks(CharacterRecord const& pilot)
{
    // A cost may need fewer than two items; Joined drops the empty text that Amount gives for an
    // item id of 0 or less.
    for (auto const* cost : CharacterExceedLimitMaterialMaster::GetByExceedLimitId(pilot.exceedLimitMaterialId))
        Line(1, "Limit break to stage {}: {}", cost->stage,
             Joined({Amount(ItemContainerType::Money, 0, cost->money), Amount(cost->itemId, cost->itemAmount),
                     Amount(cost->itemId2, cost->itemAmount2)}));
}

}

void PrintPilot(int number, Wanted const& wanted)
{
    auto const& pilot = StageFor(CharacterMaster::GetByCharacterId(number), wanted);
    int const level = wanted.level ? wanted.level : pilot.levelMax;

    Line(0, "Pilot {}: {}, {} {}, from {}, limit-break stage {}", number, pilot.Name(), ToString(pilot.rarity),
         ToString(pilot.attribute), Countries(pilot), pilot.exceedLimitStage);
    Line(1, "{} {}", pilot.AlbumName(), pilot.Description());
    Line(1, "\"{}\"", pilot.Message());
    PrintStrength(pilot, 1);
    PrintStrength(pilot, level);
    // Without an experience row for this level the line is left out.
    if (auto const* row = CharacterExpMaster::GetLevelDataByLevel(pilot.expId, level))
        Line(1, "Experience for level {}: {}", row->level, row->totalExp);
    Line(1, "A sortie takes {}", Amount(ItemContainerType::Stamina, 0, pilot.stamina()));

    for (int skill : {pilot.characterSkillId, pilot.passiveSkillId, pilot.exPassiveSkillId})
        if (skill > 0)
            Line(1, "{}", SkillLine(skill, pilot.exceedLimitStage));
    PrintLimitBreaks(pilot);
}

}
