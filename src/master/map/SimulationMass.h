// The squares of the quest maps. Other tables name a square by its map and its number, `massId`.
#pragma once

#include "master/Table.h"
#include "platform/Enum.h"

namespace ziz {

ENUM(SimulationMassTag, Normal, StartMass)
ENUM(SimulationMassType, Normal = 1, StageGimic, Item)
ENUM(SimulationItemMassType, None = 1, Recovery)

/// Only `Adventure`, which plays a story, has an effect.
ENUM(SimulationStageGimmickType,
     None = 1, Recovery, LazerFiring, PlayerStrengthen, EnemyWeakened, EnemyAppearance, Battle, Adventure)

}

namespace ziz::Master {

/// The picture of an item on a map.
struct SimulationItemIllustSetRecord
{
    int id = 0;
    std::string illust;
    std::string icon;

    FIELDS(SimulationItemIllustSetRecord, id, illust, icon)
};

class SimulationItemIllustSetMaster : public Table<SimulationItemIllustSetMaster, int, SimulationItemIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "SimulationItemIllustSetData";
};

/// One square. Rates are in percent.
struct SimulationMassRecord
{
    int id = 0;
    int simulationId = 0;
    int massId = 0;
    SimulationMassTag massTag{};
    SimulationMassType massType{};
    SimulationItemMassType itemMassType{};
    int itemMass_RecoveryRate = 0;
    int itemMass_PlayerUnitAttackEnhancementRate = 0;
    int itemMass_SustainedTurn = 0;
    int itemMassIllustId = 0;
    SimulationStageGimmickType stageGimmickType{};

    // Carried for gimmicks that have no effect.
    int recoveryRate = 0;
    int damage = 0;
    int playerUnitCharacter_Fighting = 0;
    int playerUnitCharacter_Shooting = 0;
    int playerUnitCharacter_Hit = 0;
    int playerUnitCharacter_Avoidance = 0;
    int playerUnitCharacter_Hp = 0;
    int playerUnitZur_Hp = 0;
    int playerUnitZur_Reload = 0;
    int playerUnitWeapon_Firepower = 0;
    int playerUnitWeapon_Attack = 0;
    int playerUnitWeapon_AttackRate = 0;
    int playerUnitWeapon_Reload = 0;
    int playerUnitWeapon_Capacity = 0;
    int playerUnitWeapon_AttackRange = 0;
    int playerCharacterSkill_Fighting = 0;
    int playerCharacterPassivSkill_Fighting = 0;
    int playerCharacterExPassivSkill_Fighting = 0;
    int playerZurSkill_Fighting = 0;
    int playerZurPassivSkill_Fighting = 0;
    int playerZurPassivSkill2_Fighting = 0;
    int playerUnit_Speed = 0;
    int playerUnit_Critical = 0;
    int playerUnit_criticalDamage = 0;
    int enemyUnit_Hp = 0;
    int enemyUnit_Attack = 0;
    int enemyUnit_Defence = 0;
    int enemyUnit_SpecialDefence = 0;
    int enemyUnit_Hit = 0;
    int enemyUnit_Avoid = 0;
    int enemyUnit_Resist = 0;
    int enemyUnit_AbnormalConditionResistance = 0;
    int enemyUnit_Speed = 0;
    int enemyUnit_CriticalRate = 0;
    int enemyUnit_CriticalDamage = 0;
    int enemyUnitAppearanceId = 0;
    int enemyUnitAssaultId = 0;
    int avoidanceCoefficient = 0;
    int ADVId = 0;

    std::vector<int> movableMassId;  ///< where one may go from here; the way back is the other square's
    int movableMassCost = 0;
    float x = 0, y = 0, z = 0;
    float _2dX = 0, _2dY = 0;
    float leftX = 0, leftY = 0;
    float rightX = 0, rightY = 0;
    float lineX_1 = 0, lineY_1 = 0, lineZ_1 = 0, lineAngle_1 = 0, lineLength_1 = 0;
    float lineX_2 = 0, lineY_2 = 0, lineZ_2 = 0, lineAngle_2 = 0, lineLength_2 = 0;
    float lineX_3 = 0, lineY_3 = 0, lineZ_3 = 0, lineAngle_3 = 0, lineLength_3 = 0;
    int battleStageId = 0;

    /// Empty if the square shows no item.
    std::string const& IconName() const { return OrDefault(SimulationItemIllustSetMaster::GetById(itemMassIllustId)).icon; }

    FIELDS(SimulationMassRecord, id, simulationId, massId, massTag, massType, itemMassType, itemMass_RecoveryRate,
           itemMass_PlayerUnitAttackEnhancementRate, itemMass_SustainedTurn, itemMassIllustId, stageGimmickType,
           recoveryRate, damage, playerUnitCharacter_Fighting, playerUnitCharacter_Shooting, playerUnitCharacter_Hit,
           playerUnitCharacter_Avoidance, playerUnitCharacter_Hp, playerUnitZur_Hp, playerUnitZur_Reload,
           playerUnitWeapon_Firepower, playerUnitWeapon_Attack, playerUnitWeapon_AttackRate, playerUnitWeapon_Reload,
           playerUnitWeapon_Capacity, playerUnitWeapon_AttackRange, playerCharacterSkill_Fighting,
           playerCharacterPassivSkill_Fighting, playerCharacterExPassivSkill_Fighting, playerZurSkill_Fighting,
           playerZurPassivSkill_Fighting, playerZurPassivSkill2_Fighting, playerUnit_Speed, playerUnit_Critical,
           playerUnit_criticalDamage, enemyUnit_Hp, enemyUnit_Attack, enemyUnit_Defence, enemyUnit_SpecialDefence,
           enemyUnit_Hit, enemyUnit_Avoid, enemyUnit_Resist, enemyUnit_AbnormalConditionResistance, enemyUnit_Speed,
           enemyUnit_CriticalRate, enemyUnit_CriticalDamage, enemyUnitAppearanceId, enemyUnitAssaultId,
           avoidanceCoefficient, ADVId, movableMassId, movableMassCost, x, y, z, _2dX, _2dY, leftX, leftY, rightX,
           rightY, lineX_1, lineY_1, lineZ_1, lineAngle_1, lineLength_1, lineX_2, lineY_2, lineZ_2, lineAngle_2,
           lineLength_2, lineX_3, lineY_3, lineZ_3, lineAngle_3, lineLength_3, battleStageId)
};

class SimulationMassMaster : public Table<SimulationMassMaster, int, SimulationMassRecord>
{
public:
    static constexpr std::string_view FileName = "SimulationMassData";

    /// The squares of a map by their number.
    static Rows GetBySimulationId(int simulationId);
    static Record const* GetByMassId(int simulationId, int massId);

    static void Prepare(std::vector<Record>& squares);
};

}
