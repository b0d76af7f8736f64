#include "battle/hud/BattleReportDetail.h"

#include "battle/hud/PilotPictures.h"
#include "battle/units/UnitRoster.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "platform/ui/CanvasGroup.h"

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
    damage->SetText(fmt::to_string(source.damage));
    share->SetText(fmt::format("{}%", source.share));
    for (auto const& [text, count] : {std::pair(misses, int64_t(source.misses)), std::pair(uses, int64_t(source.uses)), std::pair(heals, source.heals)})
    {
        text->SetText(fmt::to_string(count));
        text->SetColor(*ParseColor(count == 0 ? "mist" : "sand"));
    }
    if (std::exchange(shownIcon, source.icon) == source.icon)
        return;
    icon->SetActive(!source.icon.empty());
    if (!source.icon.empty())
        ExternalResources::Show(icon, source.icon).Forget();
}

void BattleReportDetail::Show(PlayerUnit const& unit, int step)
{
    for (auto const& kind : kinds)
        kind->gauge->SetFillAmount(0);
    std::swap(cards[0], cards[1]);
    if (auto const* pilot = PilotOf(unit.Stats()))
        cards[0]->Show(*pilot, unit.Stats().level);

    constexpr float seconds = 0.25f, way = 60;
    auto const place = [](UnitCard& card, float aside, float alpha) {
        card.Object().transform.rect->shift = {way * aside, 0};
        card.Object().GetOrAdd<CanvasGroup>().alpha = alpha;
        card.SetActive(alpha > 0);
    };
    changing = TweenValue(*this, 0, 1, step == 0 ? 0 : seconds, [this, place, side = float(step)](float share) {
        place(*cards[0], side * (1 - share), share);
        place(*cards[1], -side * share, 1 - share);
    }, {.ease = Ease::OutQuad, .unscaled = true});
}

void BattleReportDetail::Update(PlayerUnit const& unit, UnitCounters const& counters)
{
    auto const total = TotalDamage(counters);
    auto const byKind = DamageByKind(counters);
    for (size_t i = 0; i < std::min(kinds.size(), byKind.size()); ++i)
    {
        kinds[i]->value->SetText(fmt::to_string(byKind[i]));
        Approach(*kinds[i]->gauge, total > 0 ? double(byKind[i]) / double(total) : 0);
    }
    sources->Show(SourcesOf(unit.Stats(), counters));
    constexpr float fallen = 0.4f;
    cards[0]->Object().Get<Image>()->SetTint(unit.IsDead() ? Color(fallen, fallen, fallen, 1) : White);
}

}
