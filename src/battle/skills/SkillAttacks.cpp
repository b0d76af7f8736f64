#include "battle/skills/SkillAttacks.h"

#include "battle/Regions.h"
#include "battle/units/Squad.h"
#include "platform/world/Model.h"

namespace ziz::Battle {

namespace {

/// From the side that the blow came from. A thrust throws off what it hits towards the one who thrusts, a cut to its side.
float HitTurn(Skill::Data::AttackAttributeType blow)
{
    using enum Skill::Data::AttackAttributeType;
    switch (blow)
    {
    case Spear: case Shoot: return 0;
    case SlashRight: return -90;
    case SlashLeft: return 90;
    default: return 180;
    }
}

CalcAttackType TypeOf(Skill::Data::AttackAttributeType blow) { return blow < Skill::Data::AttackAttributeType::Shoot ? CalcAttackType::Melee : CalcAttackType::Ranged; }

}

void SkillAttacks::Begin(Master::SkillProgramRecord const& wanted, SkillAim const& wantedAim)
{
    program = &wanted;
    sets = wanted.AttackDataSets();
    aim = wantedAim;
    chosen = nullptr;
    lastNumber = 0;
    flying = std::make_shared<int>(0);
}

/// Whom its blows have marked but missed is free again.
void SkillAttacks::Stop()
{
    blows.clear();
    volleys.clear();
    Slot().Release(std::exchange(marked, {}));
}

Master::SkillAttackSetRecord const* SkillAttacks::FindSet(int number, bool isMelee) const
{
    auto const found = std::ranges::find_if(sets, [&](auto const* set) { return set->number == number && set->isMelee == isMelee; });
    return found == sets.end() ? nullptr : *found;
}

bool SkillAttacks::IsAtPlace() const { return program->selectType == Skill::Data::SkillSelectType::SelectRegion; }
glm::mat4 SkillAttacks::UnitPlace() const { return PlaceTowards(unit.Position(), unit.Forward()); }

void SkillAttacks::Update(float seconds)
{
    for (size_t i = 0; i < blows.size(); ++i)
    {
        auto& blow = blows[i];
        blow.left -= seconds;
        if (blow.isTurning)
            blow.angle += std::clamp(blow.goal - blow.angle, -blow.turning * seconds, blow.turning * seconds);
        if ((blow.next -= seconds) > 0 || blow.waves == 0)
            continue;
        blow.next += blow.interval;
        --blow.waves;
        auto const present = blow;
        blow.isMarking = false;
        HitAll(present);
    }
    std::erase_if(blows, [](Blow const& blow) { return blow.waves == 0 || blow.left <= 0; });

    for (auto& volley : volleys)
        if ((volley.next -= seconds) <= 0)
            Fire(volley);
    std::erase_if(volleys, [](Volley const& volley) { return volley.left <= 0; });
}

// Blows

/// Told twice in a row, it strikes once.
void SkillAttacks::Strike(int number)
{
    if (std::exchange(lastNumber, number) == number)
        return;
    auto const* set = FindSet(number, true);
    auto const* attack = set ? Master::SkillAttackMeleeMaster::GetById(set->attackDataId) : nullptr;
    if (!attack)
        return;
    std::erase_if(blows, [&](Blow const& blow) { return blow.number == number; });
    blows.push_back({.number = number,
                     .region = RegionOf(attack->regionType, attack->regionRange, attack->regionWidth),
                     .place = program->attackColliderFollow ? std::nullopt : std::optional(IsAtPlace() ? PlaceTowards(aim.place, aim.way) : UnitPlace()),
                     .offset = attack->offsetPosition,
                     .hit = {.attackType = TypeOf(set->attributeType), .vsShield = true, .attackPower = attack->attackPower},
                     .waves = attack->multiHitMaxCount == 0 ? 1 : attack->multiHitMaxCount,
                     .interval = std::max(attack->multiHitInterval, 0.02f),
                     .left = attack->attackDuration,
                     .hitSound = attack->hitSeId,
                     .hitEffect = attack->hitEffectPath,
                     .hitTurn = HitTurn(set->attributeType),
                     .angle = attack->offsetEuler.y,
                     .goal = attack->rotateTargetEuler.y,
                     .turning = std::max(attack->rotateValuePerSecond, 0.0f)});
    unit.battle.effects.Sound(attack->attackSeId);
}

void SkillAttacks::Turn(int number, bool isTurning)
{
    for (auto& blow : blows)
        if (blow.number == number)
            blow.isTurning = isTurning;
}

void SkillAttacks::Collide(ZURSkillSetSkillCollision const& param, std::optional<glm::vec3> arrived)
{
    using enum Skill::Data::AttackColliderInitPosType;
    bool const isRectangle = param.attackRegionType == AttackRegionType::Rect || param.attackRegionType == AttackRegionType::CenterRect;
    auto place = arrived;
    if (!place && param.referencePoint == SelectPos && IsAtPlace())
        place = aim.place;
    if (param.attackRegionType == AttackRegionType::Touch)
        if (auto const* enemy = NearestEnemy(unit.battle, unit.Position()))
            place = enemy->Position();
    if (!place && !param.isMoveFollow)
        place = unit.Position();
    bool const isEndless = param.multiHitMaxCount < 0 && param.validTime > 0;
    blows.push_back({.region = RegionOf(param.attackRegionType, isRectangle ? param.range : param.radius, param.width, param.validAngle),
                     .place = place ? std::optional(PlaceTowards(*place, aim.way)) : std::nullopt,
                     .keepsHeading = !param.isCharaDirection,
                     .offset = param.offsetPosition,
                     .hit = {.attackType = TypeOf(param.attackAttributeType), .vsShield = true, .isUpdateAttackType = param.IsUpdateAttributeType, .attackPower = param.attackPower,
                             .isContinuousDamage = param.referencePoint == ExplosionPos},
                     .isMarking = true,
                     .waves = isEndless ? -1 : std::max(param.multiHitMaxCount, 1),
                     .interval = std::max(param.multiHitInterval, 0.02f),
                     .next = param.delayTime,
                     .left = param.validTime > 0 ? param.delayTime + param.validTime : HUGE_VALF,
                     .hitSound = param.skillHitSeId,
                     .hitEffect = param.hitEffect,
                     .angle = param.turn});
}

/// A blow comes from its own middle, whoever has sent it there.
void SkillAttacks::HitAll(Blow const& blow)
{
    auto const base = blow.place.value_or(blow.keepsHeading ? PlaceTowards(unit.Position(), aim.way) : UnitPlace());
    auto const place = base * PlaceAt(blow.offset, {0, blow.angle, 0});
    auto const met = EnemiesIn(unit.battle, blow.region, place);
    if (blow.isMarking)
        Mark(met);
    bool hasHit = false;
    for (auto* enemy : met)
        hasHit |= Hit(*enemy, blow.hit, place[3], {blow.hitEffect, blow.hitTurn});
    if (hasHit)
        unit.battle.effects.Sound(blow.hitSound);
}

SkillSlot const& SkillAttacks::Slot() const { return kind == CalcSkillType::PilotSkill ? unit.skills.pilot : unit.skills.zur; }

void SkillAttacks::Mark(std::vector<Enemy*> const& met)
{
    bool const isChosenMet = chosen && std::ranges::find(met, chosen.Get()) != met.end();
    marked = isChosenMet ? Targets{chosen} : Targets(met.begin(), met.end());
    Slot().Mark(marked);
}

bool SkillAttacks::Hit(Enemy& enemy, SkillHit hit, glm::vec3 from, HitLook look) const
{
    hit.skillType = kind;
    look.marks = aim.marks;
    return unit.attacker.StrikeWith(hit, enemy, from, kind == CalcSkillType::PilotSkill ? AttackHitType::CharacterSkill : AttackHitType::ZURSkill, look);
}

}
