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
constexpr float ShakeTime = 0.3f, ShakeStep = 1.0f / 30;

float LifeOf(NumberKind kind) { return kind == NumberKind::Miss || kind == NumberKind::Cut ? 0.9f : 0.7f; }

/// Hits on one body lie side by side.
glm::vec3 Beside(glm::vec3 place)
{
    constexpr int least = -5, most = 4;
    auto const way = [] { return float(RandomUtility::RandomInRange(least, most)); };
    return place + glm::vec3(way(), way(), way());
}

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

/// Its unit has a colour of its own.
std::string TextOf(int value, NumberKind kind, std::string_view usualColor)
{
    using enum NumberKind;
    bool const isCritical = kind == Critical || kind == TakenCritical || kind == BarrierCritical, isSkill = kind == Skill;
    std::string_view const unitColor = isCritical ? "#FFDD00" : isSkill ? "#668FFF" : kind == Healed ? "#00A844" : usualColor;
    return Utility::GetDamageFormatText(value, true, true, unitColor, isCritical || isSkill ? 66 : 30);
}

}

void DamageNumbers::OnShow()
{
    for (auto const& look : looks)
    {
        look->SetActive(false);
        auto& layer = Object().AddChild(look->name);
        layer.Add<RectTransform>().FillParent();
        pools.emplace_back(layer, *look, look->name);
    }
}

void DamageNumbers::PopDamage(IDamageApplicable const& struck, DamageResult const& hit, bool isTakenByUnit)
{
    using enum NumberKind;
    bool const isHeldOff = isTakenByUnit && hit.ActualBarrierDamageValue > 0;
    auto const usual = isHeldOff ? Barrier : isTakenByUnit ? Taken : hit.IsSkill ? Skill : Dealt;
    auto const critical = isHeldOff ? BarrierCritical : isTakenByUnit ? TakenCritical : Critical;
    int const value = isHeldOff ? hit.ActualBarrierDamageValue : hit.ActualDamageValue;
    Pop({hit.IsCritical ? critical : usual, struck.ModelPosition(), value, hit.Effectiveness, hit.IsShieldReduced});
}

void DamageNumbers::PopMiss(IDamageApplicable const& missed) { Pop({NumberKind::Miss, missed.Position()}); }

void DamageNumbers::PopHeal(int value, IDamageApplicable const& healed) { Pop({NumberKind::Healed, healed.ModelPosition(), value}); }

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
    bool const isAtItsPlace = number.kind == NumberKind::Miss || number.kind == NumberKind::Cut;
    auto const place = isAtItsPlace ? number.place : Beside(number.place);
    auto const point = PointOf(place);
    if (IsCrowded(RivalsOf(number.kind), point))
        return;
    auto& pool = pools[size_t(number.kind)];
    auto& rect = pool.Get(pool.Instance()->Parent());
    if (!isAtItsPlace)
        Dress(*rect.Object().Get<Text>(), number);
    rect.SetAnchoredPosition(point);
    rect.Object().SetActive(true);
    all.push_back({number.kind, place, rect, point});
}

std::vector<glm::vec2> DamageNumbers::RivalsOf(NumberKind kind) const
{
    using enum NumberKind;
    std::vector<glm::vec2> points;
    for (auto const& shown : all)
        if (kind != Healed && shown.kind != Healed && (shown.kind == Miss) == (kind == Miss))
            points.push_back(shown.point);
    return points;
}

bool DamageNumbers::IsCrowded(std::vector<glm::vec2> const& shown, glm::vec2 point)
{
    constexpr float reach = 200;
    constexpr int most = 15;
    return std::ranges::count_if(shown, [&](glm::vec2 other) { return glm::distance2(other, point) <= reach * reach; }) > most;
}

void DamageNumbers::Dress(Text& text, Number const& number)
{
    using enum NumberKind;
    auto const color = ColorOf(number.effectiveness, number.value);
    text.SetText(TextOf(number.value, number.kind, color));
    if (number.kind == Dealt || number.kind == Taken || number.kind == TakenCritical)
        text.SetColor(*ParseColor(color));
}

/// It jumps out and fades, and an ordinary hit on an enemy shakes it.
void DamageNumbers::OnUpdate()
{
    for (auto& shown : all)
    {
        float const life = LifeOf(shown.kind);
        shown.age += GetClock().delta;
        shown.rect->zoom = 1 + 0.4f * std::max(1 - shown.age / PopTime, 0.0f);
        shown.rect->GetGraphic()->SetAlpha(std::clamp((life - shown.age) / FadeTime, 0.0f, 1.0f));
        if (shown.kind == NumberKind::Dealt)
            Shake(shown);
        if (shown.age >= life)
            PutAway(shown);
    }
    std::erase_if(all, [](auto const& shown) { return shown.age >= LifeOf(shown.kind); });
}

/// In real time: a battle that is slowed or held shakes it, too.
void DamageNumbers::Shake(Shown& shown) const
{
    constexpr float width = 2;
    auto const way = [] { return RandomUtility::RandomInRange(-width, width); };
    if (shown.realAge >= ShakeTime)
        return;
    if (int const step = int(shown.realAge / ShakeStep); step > shown.shakes)
    {
        shown.shakes = step;
        shown.rect->SetAnchoredPosition(PointOf(shown.place + glm::vec3(way(), way(), way())));
    }
    shown.realAge += GetClock().unscaledDelta;
}

}
