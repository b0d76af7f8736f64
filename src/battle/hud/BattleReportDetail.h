// How one unit did its damage.
#pragma once

#include "battle/hud/DamageSources.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "ui/kit/RowList.h"
#include "ui/kit/UnitCard.h"

namespace ziz::Battle {

class PlayerUnit;

/// Moves a gauge towards its share, in the battle's time.
void Approach(Image& gauge, double share);

class DamageKindGauge : public Component
{
public:
    Ref<Text> value;
    Ref<Image> gauge;

    FIELDS(DamageKindGauge, value, gauge)
};

class DamageSourceRow : public Component
{
public:
    void Show(DamageSource const& source);

private:
    std::string shownIcon;
    Ref<Image> icon;
    Ref<Text> name, damage, share, misses, uses, heals;

    FIELDS(DamageSourceRow, icon, name, damage, share, misses, uses, heals)
};

class BattleReportDetail : public Component
{
public:
    /// He comes from the side to which the player steps, and the last one leaves; 0: he is there at once.
    void Show(PlayerUnit const& unit, int step);
    bool IsChanging() const { return changing.IsRunning(); }
    void Update(PlayerUnit const& unit, UnitCounters const& counters);

    Ref<Button> sendButtonL, sendButtonR, backButton;

private:
    std::vector<Ref<UnitCard>> cards;        ///< of the present unit, and of the one before
    Tween changing;
    std::vector<Ref<DamageKindGauge>> kinds;
    Ref<RowList<DamageSourceRow>> sources;

    FIELDS(BattleReportDetail, sendButtonL, sendButtonR, backButton, cards, kinds, sources)
};

}
