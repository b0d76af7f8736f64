#include "battle/hud/BattleReportDetail.h"

#include "battle/hud/PilotPictures.h"
#include "battle/units/UnitRoster.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "utility/Numbers.h"

namespace ziz::Battle {

CONTENT_COMPONENT(DamageKindGauge)
CONTENT_COMPONENT(DamageSourceRow)
CONTENT_COMPONENT(BattleReportDetail)

void Approach(Image& gauge, double share)
{
    float const step = std::clamp(GetClock().delta, 0.0f, 1.0f);
    gauge.SetFillAmount(gauge.FillAmount() + (float(share) - gauge.FillAmount()) * step);
}

void DamageSourceRow::Show(DamageSource const& source)
{
    name->SetText(source.name);
    damage->SetText(GroupDigits(source.damage));
    share->SetText(fmt::format("{}%", source.share));
    for (auto const& [text, count] : {std::pair(misses, int64_t(source.misses)), std::pair(uses, int64_t(source.uses)), std::pair(heals, source.heals)})
    {
        text->SetText(GroupDigits(count));
        text->SetColor(*ParseColor(count == 0 ? "mist" : "sand"));
    }
    if (std::exchange(shownIcon, source.icon) == source.icon)
        return;
    icon->SetActive(!source.icon.empty());
    if (!source.icon.empty())
        ExternalResources::Show(icon, source.icon).Forget();
}

void BattleReportDetail::Show(PlayerUnit const& unit)
{
    if (auto const* pilot = PilotOf(unit.Stats()))
        card->Show(*pilot, unit.Stats().level);
    for (auto const& kind : kinds)
        kind->gauge->SetFillAmount(0);
}

void BattleReportDetail::Update(PlayerUnit const& unit, UnitCounters const& counters)
{
    auto const total = TotalDamage(counters);
    auto const byKind = DamageByKind(counters);
    for (size_t i = 0; i < std::min(kinds.size(), byKind.size()); ++i)
    {
        kinds[i]->value->SetText(GroupDigits(byKind[i]));
        Approach(*kinds[i]->gauge, total > 0 ? double(byKind[i]) / double(total) : 0);
    }
    sources->Show(SourcesOf(unit.Stats(), counters));
    constexpr float fallen = 0.4f;
    card->Object().Get<Image>()->SetTint(unit.IsDead() ? Color(fallen, fallen, fallen, 1) : White);
}

}
