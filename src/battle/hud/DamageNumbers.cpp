#include "battle/hud/DamageNumbers.h"

#include "platform/Clock.h"
#include "platform/ui/Graphic.h"
#include "utility/Numbers.h"
#include "utility/Random.h"

#include <glm/gtx/norm.hpp>

namespace ziz::Battle {

CONTENT_COMPONENT(DamageNumbers)

namespace {

constexpr float PopTime = 0.1f, FadeTime = 0.2f;
constexpr float ShakeTime = 0.3f, ShakeStep = 1.0f / 30, ShakeWidth = 2;
constexpr float ScatterWidth = 5;

float LifeOf(NumberKind kind) { return kind == NumberKind::Miss || kind == NumberKind::Cut ? 0.9f : 0.7f; }

/// A place near this one. Not by the battle's dice: they don't depend on who looks.
glm::vec3 Near(glm::vec3 place, float radius)
{
    auto const shift = [&] { return RandomUtility::RandomInRange(-radius, radius); };
    return place + glm::vec3(shift(), shift(), shift());
}

std::string_view ColorOf(DamageResult const& result, int value)
{
    if (value == 0)
        return "#C0C0C0";
    switch (result.Effectiveness)
    {
    case Effectiveness::SUPERIORITY: return "#FF6147";
    case Effectiveness::INFERIORITY: return "#878787";
    default: return "#FFFFFF";
    }
}

/// Its unit has a colour of its own.
std::string TextOf(int value, NumberKind kind, std::string_view usualColor = "#FFFFFF")
{
    bool const isLarge = kind == NumberKind::Critical || kind == NumberKind::Skill;
    std::string_view const unitColor = kind == NumberKind::Critical ? "#FFDD00" : kind == NumberKind::Skill ? "#668FFF" : kind == NumberKind::Healed ? "#00A844" : usualColor;
    return Utility::GetDamageFormatText(value, true, true, unitColor, isLarge ? 66 : 30);
}

}

void DamageNumbers::OnShow()
{
    for (auto const& look : looks)
        look->SetActive(false);
}

void DamageNumbers::PopDamage(glm::vec3 place, DamageResult const& result, bool isTakenByUnit)
{
    using enum NumberKind;
    bool const isBarriers = isTakenByUnit && result.ActualBarrierDamageValue > 0;
    int const value = isBarriers ? result.ActualBarrierDamageValue : result.ActualDamageValue;
    auto const kind = isBarriers ? Barrier : result.IsCritical ? Critical : result.IsSkill ? Skill : isTakenByUnit ? Taken : Dealt;
    bool const isOwnColor = isBarriers || (!isTakenByUnit && kind != Dealt);
    auto const color = ColorOf(result, value);
    Pop({kind, place, TextOf(value, kind, color), isOwnColor ? std::nullopt : ParseColor(color), result.IsShieldReduced});
}

void DamageNumbers::PopMiss(glm::vec3 place) { Pop({NumberKind::Miss, place, {}, {}}); }

void DamageNumbers::PopHeal(int value, IZURStatus const& unit)
{
    if (auto const* body = unit.ModelRoot())
        Pop({NumberKind::Healed, body->transform.Position(), "+" + TextOf(value, NumberKind::Healed), {}});
}

void DamageNumbers::Pop(Number const& number)
{
    if (!battle->setup.areEffectsOff)
        queue.push_back(number);
}

size_t DamageNumbers::CountForFrame(size_t waiting, size_t inLastFrame)
{
    constexpr size_t few = 10, frames = 20;
    if (waiting <= few * frames)
        return std::min(waiting, few);
    size_t const share = waiting / frames;
    return inLastFrame <= few || inLastFrame < share ? share : std::min(inLastFrame, waiting);
}

void DamageNumbers::Update()
{
    inLastFrame = CountForFrame(queue.size(), inLastFrame);
    for (size_t i = 0; i < inLastFrame; ++i)
    {
        auto const number = std::move(queue.front());
        queue.pop_front();
        ShowAt(number.kind == NumberKind::Miss ? number.place : Near(number.place, ScatterWidth), number);
        if (number.isResisted)
            ShowAt(number.place, {NumberKind::Cut, number.place, {}, {}});
    }
}

void DamageNumbers::ShowAt(glm::vec3 place, Number const& number)
{
    auto const point = PointOf(place);
    if (number.kind != NumberKind::Healed && IsCrowded(point, number.kind))
        return;
    auto& rect = Take(number.kind);
    if (auto* text = rect.Object().Get<Text>(); text && !number.text.empty())
    {
        text->SetText(number.text);
        text->SetColor(number.color.value_or(looks[size_t(number.kind)]->Get<Text>()->GetColor()));
    }
    rect.SetAnchoredPosition(point);
    Move(all.emplace_back(Shown{number.kind, rect, place, point}));
}

/// Misses crowd each other, all that tells damage likewise. Heals always show.
bool DamageNumbers::IsCrowded(glm::vec2 point, NumberKind kind) const
{
    constexpr float range = 200;
    constexpr int most = 15;
    bool const isMiss = kind == NumberKind::Miss;
    return std::ranges::count_if(all, [&](auto const& other) {
        return other.kind != NumberKind::Healed && (other.kind == NumberKind::Miss) == isMiss && glm::distance2(other.point, point) <= range * range;
    }) > most;
}

RectTransform& DamageNumbers::Take(NumberKind kind)
{
    auto& free = unused[kind];
    if (free.empty())
        return *Instantiate(*looks[size_t(kind)], &Object()).transform.rect;
    auto const rect = free.back();
    free.pop_back();
    return *rect;
}

void DamageNumbers::OnUpdate()
{
    auto const& clock = GetClock();
    for (auto& shown : all)
    {
        shown.age += clock.delta;
        shown.realAge += clock.unscaledDelta;
        if (shown.age >= LifeOf(shown.kind))
            PutAway(shown);
        else
            Move(shown);
    }
    std::erase_if(all, [](auto const& shown) { return shown.age >= LifeOf(shown.kind); });
}

/// It jumps out, and an ordinary hit shakes it.
void DamageNumbers::Move(Shown& shown) const
{
    auto& rect = *shown.rect;
    rect.Object().SetActive(true);
    rect.zoom = 1 + 0.4f * std::max(1 - shown.age / PopTime, 0.0f);
    rect.GetGraphic()->SetAlpha(std::min((LifeOf(shown.kind) - shown.age) / FadeTime, 1.0f));
    bool const isNextStep = int(shown.realAge / ShakeStep) != int((shown.realAge - GetClock().unscaledDelta) / ShakeStep);
    if (shown.kind == NumberKind::Dealt && shown.realAge < ShakeTime && isNextStep)
        rect.SetAnchoredPosition(PointOf(Near(shown.place, ShakeWidth)));
}

void DamageNumbers::PutAway(Shown const& shown)
{
    shown.rect->Object().SetActive(false);
    unused[shown.kind].push_back(shown.rect);
}

}
