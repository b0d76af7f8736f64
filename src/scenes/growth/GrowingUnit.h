// A pilot or a ZUR of the player's that is made stronger. Each reply of the server brings new views, so it is looked up whenever it is asked.
#pragma once

#include "api/Result.h"
#include "data/guide/Growth.h"
#include "scenes/unit/UnitFigure.h"

namespace ziz {

class GrowingUnit
{
public:
    GrowingUnit() = default;
    /// One of the two is 0.
    GrowingUnit(int64_t characterId, int64_t zurId) : characterId(characterId), zurId(zurId) {}

    /// Null for the other kind.
    std::shared_ptr<data::rt::Character> Pilot() const;
    std::shared_ptr<data::rt::ZUR> Zur() const;
    bool IsPilot() const { return characterId != 0; }
    bool Exists() const { return Pilot() || Zur(); }

    void ShowOn(UnitFigure& figure) const;
    std::string Name() const;
    /// The path of a picture that shows it whole.
    std::string Picture() const;
    int Stage() const;
    int HighestStage() const;

    std::vector<data::rt::SkillStep> Skills() const;
    /// Of a stage that was reached: what it has brought.
    data::rt::LimitBreak BreakTo(int stage) const;

    /// Empty if it can be made stronger now.
    std::string Hindrance(std::string_view deed) const { return IsPilot() ? "" : data::rt::HindranceOnSortie(zurId, deed); }
    Task<Result> RaiseSkill(data::rt::SkillSlot slot) const;
    Task<Result> BreakLimit(int stage, int ownFragments, int generalFragments) const;

private:
    int64_t characterId = 0, zurId = 0;
};

}
