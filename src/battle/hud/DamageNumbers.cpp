#include "battle/hud/DamageNumbers.h"

#include "battle/hud/PilotPanel.h"
#include "platform/Clock.h"
#include "platform/ui/Graphic.h"
#include "utility/Numbers.h"

#include <glm/vector_relational.hpp>

namespace ziz::Battle {

CONTENT_COMPONENT(DamageNumbers)

namespace {

constexpr float PopTime = 0.1f, FadeTime = 0.2f;
constexpr float ShakeTime = 0.3f, ShakeStep = 1.0f / 30, ShakeWidth = 8;
constexpr float AddingTime = 0.3f;       // hits on one enemy make one number for so long
constexpr float SameBody = 5;            // two bodies are further apart
constexpr float HeadHeight = 13, RiseWay = 60;
constexpr size_t Most = 5;               // more can't be read

float LifeOf(NumberKind kind) { return kind == NumberKind::Miss || kind == NumberKind::Cut ? 0.9f : 0.7f; }

std::string_view ColorOf(Effectiveness effectiveness, int value)
{
    if (value == 0)
        return "#C0C0C0";
    switch (effectiveness)
    {
    case Effectiveness::SUPERIORITY: return "#FF6147";
    case Effectiveness::INFERIORITY: return "#878787";
    default: return "#FFFFFF";
    }
}

/// Hits are added up, whatever they look like.
bool AreAlike(NumberKind one, NumberKind other)
{
    using enum NumberKind;
    auto const isTaken = [](NumberKind kind) { return kind == Taken || kind == TakenCritical; };
    return one == other || std::max(one, other) <= Critical || (isTaken(one) && isTaken(other));
}

/// Its unit has a colour of its own.
std::string TextOf(int value, NumberKind kind, std::string_view usualColor = "#FFFFFF")
{
    bool const isCritical = kind == NumberKind::Critical || kind == NumberKind::TakenCritical, isSkill = kind == NumberKind::Skill;
    std::string_view const unitColor = isCritical ? "#FFDD00" : isSkill ? "#668FFF" : kind == NumberKind::Healed ? "#00A844" : usualColor;
    return Utility::GetDamageFormatText(value, true, true, unitColor, isCritical || isSkill ? 66 : 30);
}

}

void DamageNumbers::OnShow()
{
    for (auto const& look : looks)
    {
        look->SetActive(false);
        pools.emplace_back(Object(), *look, look->name);
    }
}

int DamageNumbers::UnitNumberOf(IDamageApplicable const& fighter) const
{
    auto const& units = battle->units->AllUnits();
    auto const found = std::ranges::find(units, &fighter, [](PlayerUnit const* unit) { return static_cast<IDamageApplicable const*>(unit); });
    return found == units.end() ? 0 : (*found)->UnitNumber();
}

void DamageNumbers::PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit)
{
    using enum NumberKind;
    bool const isBarriers = isTakenByUnit && hit.ActualBarrierDamageValue > 0;
    auto const taken = isBarriers ? Barrier : hit.IsCritical ? TakenCritical : Taken, dealt = hit.IsCritical ? Critical : hit.IsSkill ? Skill : Dealt;
    Pop({isTakenByUnit ? taken : dealt, struck.ModelPosition(), isBarriers ? hit.ActualBarrierDamageValue : hit.ActualDamageValue, hit.Effectiveness, UnitNumberOf(struck), hit.IsShieldReduced});
}

/// Only what the player himself misses or is missed by is news.
void DamageNumbers::PopMiss(IDamageApplicable const& missed)
{
    auto const* led = battle->units->PosessedUnit();
    if (led && (&missed == led || &missed == led->MainTarget()))
        Pop({.kind = NumberKind::Miss, .place = missed.Position(), .unit = UnitNumberOf(missed)});
}

void DamageNumbers::PopHeal(int value, IDamageApplicable const& healed)
{
    Pop({NumberKind::Healed, healed.Position(), value, Effectiveness::EQUIVALENT, UnitNumberOf(healed)});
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
        Show(number);
        if (number.isResisted)
            Show({NumberKind::Cut, number.place});
    }
}

void DamageNumbers::Show(Number const& number)
{
    if (auto* same = FindSame(number))
    {
        if (number.kind == NumberKind::Miss)
            return;  // else the word would stand still over whoever is missed again and again
        same->number.value += number.value;
        same->number.place = number.place;
        same->age = same->realAge = 0;
        if (same->number.kind < number.kind)
        {
            PutAway(*same);
            same->number.kind = number.kind;
            same->rect = Take(number.kind);
        }
        return Dress(*same);
    }
    auto const point = PointFor(number);
    if (point && HasRoomFor(number))
        Dress(all.emplace_back(Shown{number, Take(number.kind), *point}));
}

DamageNumbers::Shown* DamageNumbers::FindSame(Number const& number)
{
    auto const found = std::ranges::find_if(all, [&](Shown const& shown) {
        auto const& [kind, place, value, effectiveness, unit, isResisted] = shown.number;
        bool const isSameBody = (shown.sinceFirst < AddingTime || kind == NumberKind::Miss) && glm::distance(place, number.place) < SameBody;
        return AreAlike(kind, number.kind) && unit == number.unit && (unit != 0 || isSameBody);
    });
    return found == all.end() ? nullptr : &*found;
}

bool DamageNumbers::HasRoomFor(Number const& number)
{
    if (all.size() < Most)
        return true;
    auto const oldest = std::ranges::find(all, 0, [](Shown const& shown) { return shown.number.unit; });
    if (number.unit == 0 || oldest == all.end())
        return false;
    PutAway(*oldest);
    all.erase(oldest);
    return true;
}

/// None for an enemy out of sight, and for a unit without a panel, such as a gate: its gauge tells all.
std::optional<glm::vec2> DamageNumbers::PointFor(Number const& number) const
{
    constexpr float overPanel = 125, aside = 100;    // left of the jump's button
    auto const& screen = *Object().Parent()->transform.rect;
    auto const middle = Object().transform.rect->RectIn(screen).Center();
    if (number.unit == 0)
    {
        if (!screen.LocalRect().Contains(PointOf(number.place) + middle))
            return {};
        return FreePoint(PointOf(number.place + glm::vec3(0, HeadHeight, 0)));
    }
    for (auto const* panel : Object().Parent()->GetAllInChildren<PilotPanel>())
        if (panel->Stats().unitNumber == number.unit)
        {
            auto const area = panel->Object().transform.rect->RectIn(screen);
            return FreePoint(glm::vec2(area.min.x + aside, area.max.y + overPanel) - middle);
        }
    return {};
}

/// This view is as large as what neither the header nor the panels cover, and a number stays in it while it rises.
glm::vec2 DamageNumbers::FreePoint(glm::vec2 point) const
{
    constexpr glm::vec2 room{210, 84};
    static constexpr glm::vec2 steps[] = {{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {1, 1}, {-1, 1}, {0, 2}, {2, 0}, {-2, 0}, {0, -1}};
    auto const half = Object().transform.rect->Size() / 2.0f, highest = half - glm::vec2(0, RiseWay);
    auto const inside = [&](glm::vec2 wanted) { return glm::clamp(wanted, -half, highest); };
    float const up = point.y + room.y > highest.y ? -1 : 1;
    for (auto const& step : steps)
    {
        auto const wanted = inside(inside(point) + step * room * glm::vec2(1, up));
        auto const isNear = [&](glm::vec2 place) { return glm::all(glm::lessThan(glm::abs(place - wanted), room)); };
        auto const covers = [&](Shown const& other) { return isNear(PlaceOf(other)) || isNear(other.point); };  // now, or when both have risen
        if (std::ranges::none_of(all, covers))
            return wanted;
    }
    return inside(point);
}

void DamageNumbers::Dress(Shown& shown)
{
    using enum NumberKind;
    auto const kind = shown.number.kind;
    if (auto* text = kind == Miss ? nullptr : shown.rect->Object().Get<Text>())
    {
        bool const isOwnColor = kind != Dealt && kind != Taken && kind != TakenCritical;
        auto const color = ColorOf(shown.number.effectiveness, shown.number.value);
        text->SetText((kind == Healed ? "+" : "") + TextOf(shown.number.value, kind, color));
        text->SetColor(isOwnColor ? looks[size_t(kind)]->Get<Text>()->GetColor() : *ParseColor(color));
    }
    Move(shown);
}

void DamageNumbers::OnUpdate()
{
    float const seconds = GetClock().delta;
    for (auto& shown : all)
    {
        shown.age += seconds;
        shown.realAge += GetClock().unscaledDelta;
        shown.sinceFirst += seconds;
        if (shown.age >= LifeOf(shown.number.kind))
            PutAway(shown);
        else
            Move(shown);
    }
    std::erase_if(all, [](auto const& shown) { return shown.age >= LifeOf(shown.number.kind); });
}

/// It jumps out and rises, and an ordinary hit shakes it.
void DamageNumbers::Move(Shown& shown) const
{
    auto& rect = *shown.rect;
    float const life = LifeOf(shown.number.kind);
    rect.Object().SetActive(true);
    rect.zoom = 1 + 0.4f * std::max(1 - shown.sinceFirst / PopTime, 0.0f);
    rect.GetGraphic()->SetAlpha(std::min((life - shown.age) / FadeTime, 1.0f));
    glm::vec2 shake(0);
    if (float const step = std::floor(shown.realAge / ShakeStep); shown.number.kind == NumberKind::Dealt && shown.realAge < ShakeTime)
        shake = glm::vec2(std::sin(step * 2.1f), std::cos(step * 3.7f)) * ShakeWidth;
    rect.SetAnchoredPosition(PlaceOf(shown) + shake);
}

glm::vec2 DamageNumbers::PlaceOf(Shown const& shown)
{
    return shown.point + glm::vec2(0, RiseWay * std::min(shown.sinceFirst / LifeOf(shown.number.kind), 1.0f));
}

}
