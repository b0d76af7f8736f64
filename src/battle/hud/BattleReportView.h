// The button 戦果 and what it opens: what each unit has done so far, and one of them in detail. The fight goes on meanwhile.
#pragma once

#include "battle/hud/BattleReportDetail.h"
#include "battle/hud/HudView.h"
#include "ui/kit/RowList.h"

namespace ziz::Battle {

/// What all units did together.
struct SquadTotals
{
    int64_t dealt = 0, taken = 0;
    int enemies = 0;             ///< that the battle has in all
};

class BattleReportColumn : public Component
{
public:
    /// Null if it has fallen in an earlier battle.
    void Show(PlayerUnit* shown);
    void Update(UnitCounters const& counters, SquadTotals const& totals);

    PlayerUnit* unit = nullptr;
    Ref<Button> detailButton;

private:
    Ref<Text> dealt, dealtShare, taken, takenShare, defeated;
    Ref<Image> dealtGauge, takenGauge, defeatedGauge;

    FIELDS(BattleReportColumn, detailButton, dealt, dealtShare, taken, takenShare, defeated, dealtGauge, takenGauge, defeatedGauge)
};

class BattleReportView : public HudView
{
private:
    void OnShow() override;
    void OnUpdate() override;
    void OpenList(bool isOpen);
    void OpenDetail(PlayerUnit const* unit);
    /// The next unit to the right or left, and from the last one back to the first.
    void Step(int by);
    UnitCounters const& CountersOf(PlayerUnit& unit) const;

    Ref<Button> reportButton, closeButton;
    Ref<RowList<BattleReportColumn>> slots;
    Ref<BattleReportDetail> detail;
    std::vector<PlayerUnit*> units;      ///< without a gate
    std::map<int, UnitCounters> fallen;  ///< what they had done when they fell
    size_t current = 0;

    FIELDS(BattleReportView, reportButton, closeButton, slots, detail)
};

}
