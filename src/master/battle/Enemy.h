// The kinds of enemy: their strength by level, and what is shown of them.
#pragma once

#include "master/Enums.h"
#include "master/battle/EnemyAction.h"

namespace ziz::Master {

struct EnemyNameRecord
{
    int id = 0;
    std::string name;

    FIELDS(EnemyNameRecord, id, name)
};

class EnemyNameMaster : public Table<EnemyNameMaster, int, EnemyNameRecord>
{
public:
    static constexpr std::string_view FileName = "EnemyNameData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

struct EnemyDescriptionRecord
{
    int id = 0;
    std::string description;
    std::string briefDescription;  ///< of its attacks
    std::string attackType;

    FIELDS(EnemyDescriptionRecord, id, description, briefDescription, attackType)
};

class EnemyDescriptionMaster : public Table<EnemyDescriptionMaster, int, EnemyDescriptionRecord>
{
public:
    static constexpr std::string_view FileName = "EnemyDescriptionData";
};

struct EnemyIllustSetRecord
{
    int id = 0;
    std::string name;
    std::string iconM;

    FIELDS(EnemyIllustSetRecord, id, name, iconM)
};

class EnemyIllustSetMaster : public Table<EnemyIllustSetMaster, int, EnemyIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "EnemyIllustSetData";
};

struct EnemyModelRecord
{
    int id = 0;
    std::string model;

    FIELDS(EnemyModelRecord, id, model)
};

class EnemyModelMaster : public Table<EnemyModelMaster, int, EnemyModelRecord>
{
public:
    static constexpr std::string_view FileName = "EnemyModelData";
};

/// One enemy. The pairs Min and Max are worked out for a level by AtLevel.
struct EnemyRecord
{
    int id = 0;
    Battle::EnemyType type{};
    std::string _name;
    int nameId = 0;
    AttributeType attribute{};
    int attributeCoef = 0;  ///< percent
    int dictionaryNumber = 0;
    int levelMax = 0;
    int hpMin = 0, hpMax = 0;
    int attackMin = 0, attackMax = 0;
    int defenceMin = 0, defenceMax = 0;
    int specialDefenceMin = 0, specialDefenceMax = 0;
    int hitMin = 0, hitMax = 0;
    int avoidMin = 0, avoidMax = 0;
    int atributeRegistMin = 0, atributeRegistMax = 0;
    int abnormalStastusRegistMin = 0, abnormalStastusRegistMax = 0;
    int abnormalStastusMin = 0, abnormalStastusMax = 0;
    int criticalRate = 0;
    int criticalDamage = 0;
    int speed = 0;
    int shieldMin = 0, shieldMax = 0;
    int actionSetId = 0;
    int enemySkillSetGroupId = 0;  ///< 0: no passive skills
    int modelId = 0;  ///< a row of EnemyModelMaster, or of ZurModelMaster for an enemy mecha
    float modelScale = 0;
    int weaponId = 0;
    int illustSetId = 0;
    int length = 0;
    int width = 0;
    int height = 0;
    int descriptionId = 0;
    float weight = 0;

    /// Level 1 has `min`; each of the next `levelMax` levels adds an equal share of the way to `max`.
    int AtLevel(int level, int min, int max) const;

    std::string const& Name() const { return OrDefault(EnemyNameMaster::GetById(nameId)).name; }
    EnemyDescriptionRecord const& Description() const { return OrDefault(EnemyDescriptionMaster::GetById(descriptionId)); }
    EnemyIllustSetRecord const& IllustSet() const { return OrDefault(EnemyIllustSetMaster::GetById(illustSetId)); }
    EnemyActionSetMaster::Rows ActionSet() const { return EnemyActionSetMaster::GetByActionSetId(actionSetId); }

    /// Only for aliens; null if there is none.
    EnemyModelRecord const* Model() const { return EnemyModelMaster::GetById(modelId); }

    FIELDS(EnemyRecord, id, type, _name, nameId, attribute, attributeCoef, dictionaryNumber, levelMax, hpMin, hpMax,
           attackMin, attackMax, defenceMin, defenceMax, specialDefenceMin, specialDefenceMax, hitMin, hitMax,
           avoidMin, avoidMax, atributeRegistMin, atributeRegistMax, abnormalStastusRegistMin,
           abnormalStastusRegistMax, abnormalStastusMin, abnormalStastusMax, criticalRate, criticalDamage, speed,
           shieldMin, shieldMax, actionSetId, enemySkillSetGroupId, modelId, modelScale, weaponId, illustSetId, length,
           width, height, descriptionId, weight)
};

class EnemyMaster : public Table<EnemyMaster, int, EnemyRecord>
{
public:
    static constexpr std::string_view FileName = "EnemyData";

    static Record const* GetByName(std::string_view name);
};

}
