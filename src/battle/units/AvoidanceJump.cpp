#include "battle/units/AvoidanceJump.h"

#include "battle/Regions.h"
#include "battle/units/Formation.h"
#include "battle/units/Squad.h"
#include "platform/world/Navigation.h"
#include "utility/Sequences.h"

namespace ziz::Battle {

namespace {

constexpr float MarkRadius = 15;
constexpr float Height = 50;
constexpr float LeastSpeed = 120, MostTime = 1.25f;
constexpr glm::vec2 LeastDiamond{18, 30};    // lands in half the usual one, but nobody inside of another

Ref<SceneObject> ShowCircle(BattleContext& battle, glm::vec3 place, float radius, Color const& tint)
{
    if (!battle.world)
        return nullptr;
    auto& circle = battle.world->AddChild("JumpArea");
    circle.transform.localPosition = place;
    circle.transform.localScale = glm::vec3(radius);
    battle.effects.Hang("Aim_Circle", circle, glm::vec3(0), {.tint = tint, .isVital = true})->Play();
    return circle;
}

}

// Where to

void AvoidanceJump::Open(float radius, UnitRoster::AvoidanceChosen chosen)
{
    auto const* leader = squad.Leader();
    if (!leader)
        return;
    auto& battle = squad.Battle();
    choice = {std::move(chosen), leader->Position(), radius, {}};
    area = ShowCircle(battle, choice->centre, radius, {0.33f, 0.78f, 1, 1});
    battle.camera->SetEmergencyAvoidanceCamera(choice->centre, radius);
}

void AvoidanceJump::Close()
{
    if (!choice)
        return;
    choice.reset();
    for (auto const& circle : {area, mark})
        if (circle)
            circle->Destroy();
    squad.Battle().camera->RevertToCameraBeforeAvoidance();
}

std::optional<glm::vec3> AvoidanceJump::LandingPlace(glm::vec3 wanted) const
{
    float const field = squad.Battle().tuning.fieldRadius, fromMiddle = glm::length(wanted);
    if (fromMiddle > field)
        return wanted * (field / fromMiddle);
    if (!Navigation::Project(wanted))
        return {};
    float const distance = glm::distance(wanted, choice->centre);
    return distance > choice->radius ? choice->centre + (wanted - choice->centre) * (choice->radius / distance) : wanted;
}

void AvoidanceJump::ShowPlace(glm::vec3 place)
{
    if (!mark)
        mark = ShowCircle(squad.Battle(), place, MarkRadius, {0.5f, 0.88f, 0.63f, 1});
    else
        mark->transform.localPosition = place;
}

void AvoidanceJump::UpdateChoice()
{
    if (!choice)
        return;
    auto const& input = squad.Battle().input;
    bool const hasBegun = choice->place || input.TappedPlace();
    if (!hasBegun)
        return;
    if (auto const touched = input.AimedPlace())
    {
        auto const place = LandingPlace(*touched);
        choice->place = place.value_or(choice->centre);
        if (place)
            ShowPlace(*place);
        return;
    }
    // Lifted where it began: he thinks again.
    auto const place = *std::exchange(choice->place, std::nullopt);
    if (glm::distance(place, choice->centre) > 0.01f)
        std::exchange(choice->chosen, nullptr)(true, place, 0);
}

// Through the air

void AvoidanceJump::Start(glm::vec3 place)
{
    auto& battle = squad.Battle();
    auto const* leader = squad.Leader();
    if (IsRunning() || !leader)
        return;
    auto const count = size_t(std::ranges::count_if(squad.ActiveUnits(), [](auto const* unit) { return !unit->IsGate(); }));
    auto const size = glm::max(battle.tuning.diamondFormationDiagonalSize / 2.0f, LeastDiamond);
    for (auto* each : squad.ActiveUnits())
    {
        auto& unit = static_cast<ZurUnit&>(*each);
        if (unit.IsGate())
            continue;
        unit.skills.zur.Stop();
        unit.attacker.Stop();
        unit.ShowSwitchBarrierEffect(false);
        unit.mover.EndKnockDown();
        unit.mover.Stop();
        auto const offset = unit.IsPosession() ? glm::vec3(0) : FormationOffset(count, unit.LiveId(), size, leader->Forward());
        glm::vec3 const up(0, Height, 0);
        flights.push_back({&unit, GroundPoint(unit.Position()) + up, GroundPoint(place + offset) + up});
        unit.motion.Play("Avoid");
        if (unit.look.effects)
            unit.look.effects->BurnersOn();
    }
    battle.effects.Sound(20469);
}

bool AvoidanceJump::Carry(ZurUnit& unit, float seconds)
{
    auto* found = FirstWith(flights, &unit, &Flight::unit);
    if (!found || unit.IsDead())
        return false;
    auto& flight = *found;
    float const speed = std::max(glm::distance(flight.start, flight.end) / MostTime, LeastSpeed);
    glm::vec3 const goals[] = {flight.start, flight.end, GroundPoint(flight.end), GroundPoint(flight.end)};
    auto& position = unit.mover.walker.position;
    glm::vec3 const way = goals[flight.leg] - position;
    float const distance = glm::length(way), step = speed * seconds;
    position = distance <= step ? goals[flight.leg] : position + way * (step / distance);
    if (flight.leg == Flight::Across)
        unit.mover.walker.LookAt(flight.end);
    if (distance > step || flight.leg == Flight::Landed)
        return true;
    flight.leg = decltype(flight.leg)(flight.leg + 1);
    if (flight.leg != Flight::Landed)
        return true;
    if (auto const* enemy = NearestEnemy(squad.Battle(), position))
        unit.mover.walker.LookAt(enemy->Position());
    if (unit.look.effects)
    {
        unit.look.effects->BurnersOff();
        unit.look.effects->LandingSmoke();
    }
    if (unit.IsPosession())
        unit.look.Sound("se_zur_land");
    return true;
}

void AvoidanceJump::Update()
{
    bool const isOver = std::ranges::all_of(flights, [](Flight const& flight) { return flight.leg == Flight::Landed || flight.unit->IsDead(); });
    if (!IsRunning() || !isOver)
        return;
    for (auto const& flight : std::exchange(flights, {}))
        if (!flight.unit->IsDead())
        {
            flight.unit->mover.Reset();
            flight.unit->ShowSwitchBarrierEffect(flight.unit->record.IsBarrier());
            if (flight.unit->look.effects)
                flight.unit->look.effects->BurnersOff();
        }
}

}
