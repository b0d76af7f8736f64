// How one unit did its damage.
#pragma once

#include "battle/hud/DamageSources.h"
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
    void Show(PlayerUnit const& unit);
    void Update(PlayerUnit const& unit, UnitCounters const& counters);

    Ref<Button> sendButtonL, sendButtonR, backButton;

private:
    Ref<UnitCard> card;
    std::vector<Ref<DamageKindGauge>> kinds;
    Ref<RowList<DamageSourceRow>> sources;

    FIELDS(BattleReportDetail, sendButtonL, sendButtonR, backButton, card, kinds, sources)
};

}
