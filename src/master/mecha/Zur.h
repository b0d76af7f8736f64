// The ZURs: one row for each limit-break stage of each.
#pragma once

#include "master/Enums.h"
#include "master/character/Nationality.h"
#include "master/mecha/ZurNames.h"

namespace ziz {

/// What a ZUR is at one limit-break stage.
struct ZurExceedLimit
{
    int stage = 0;
    int reload = 0;
    float mobility = 0;
    int durable = 0;
    std::string topic;
    std::string movie;
    int zurSkillId = 0;
    int passiveSkillId_1 = 0;
    int passiveSkillId_2 = 0;
    bool passiveSkill2 = false;
};

}

namespace ziz::Master {

struct ZurStaminaRecord
{
    int id = 0;
    int generation = 0;
    Rarity rarity{};
    int stamina = 0;

    FIELDS(ZurStaminaRecord, id, generation, rarity, stamina)
};

class ZurStaminaMaster : public Table<ZurStaminaMaster, int, ZurStaminaRecord>
{
public:
    static constexpr std::string_view FileName = "ZurStaminaData";

    static Record const* GetStamina(int generation, Rarity rarity);
};

/// How one ZUR holds one weapon.
struct ZurWeaponSettingRecord
{
    int id = 0;
    int zurId = 0;
    int weaponId = 0;
    data::rt::HoldType holdType{};
    data::rt::GripType right{};
    data::rt::GripType left{};

    FIELDS(ZurWeaponSettingRecord, id, zurId, weaponId, holdType, right, left)
};

class ZurWeaponSettingMaster : public Table<ZurWeaponSettingMaster, int, ZurWeaponSettingRecord>
{
public:
    static constexpr std::string_view FileName = "ZurWeaponSettingData";

    /// In the right hand unless a row says otherwise.
    static Record const& GetByWeaponId(int zurId, int weaponId);
};

struct ZurRecord : Nationalities
{
    int id = 0;
    int zurId = 0;
    int exceedLimitStage = 0;
    std::string name;  ///< for developers; Name() is shown
    int nameId = 0;
    int dictionaryNumber = 0;  ///< 0: not in the encyclopedia
    DateTime dictionaryStartDate;
    std::string categoryString;  ///< numbers of categories: "1,3"
    int generation = 0;
    float zurAgentMoveSpeed = 0;
    float allyZurAdditionalSpeed = 0;  ///< while the player doesn't control the unit
    Rarity rarity{};
    int weaponKind = 0;
    int motionId = 0;
    int durable = 0;
    int reload = 0;
    int attackSpeed = 0;
    int zurSkillId = 0;
    int passiveSkillId_1 = 0;
    int passiveSkillId_2 = 0;
    int randomPropertyTableId = 0;
    int exceedLimitId = 0;
    int exceedLimitMaterialId = 0;
    int customizeTreeId = 0;
    int modelId = 0;
    int illustSetId = 0;
    int rerollItemId = 0;  ///< the item that the ZUR is built from and taken apart into
    int rerollItemAmount = 0;
    bool cannotDisassenle = false;
    int defaultWeaponId = 0;

    std::string const& Name() const { return Names().name; }
    std::string const& modelNumber() const { return Names().modelNumber; }
    std::string const& description() const { return Names().description; }
    std::string const& deploymentYear() const { return Names().deploymentYear; }
    std::string const& overallHeight() const { return Names().overallHeight; }

    int stamina() const { return OrDefault(ZurStaminaMaster::GetStamina(generation, rarity)).stamina; }

    /// Null for one that the tables lack: developers hear of it.
    ZurIllustSetRecord const* illustSet() const;
    ZurModelRecord const* model() const;

    /// Every stage of this ZUR, lowest first.
    std::vector<ZurExceedLimit> ExceedLimits() const;
    /// The stage of this row, without its movie.
    ZurExceedLimit exceedLimitMax() const;
    int exceedLimitStageMax() const;
    /// Durability, mobility and reload at the highest stage.
    std::array<int, 3> exceedLimitStageMaxParameters() const;

    FIELDS(ZurRecord, id, zurId, exceedLimitStage, name, nameId, dictionaryNumber, dictionaryStartDate, categoryString,
           generation, zurAgentMoveSpeed, allyZurAdditionalSpeed, nationality1, nationality2, nationality3, nationality4,
           rarity, weaponKind, motionId, durable, reload, attackSpeed, zurSkillId, passiveSkillId_1, passiveSkillId_2,
           randomPropertyTableId, exceedLimitId, exceedLimitMaterialId, customizeTreeId, modelId, illustSetId,
           rerollItemId, rerollItemAmount, cannotDisassenle, defaultWeaponId)

private:
    ZurNameRecord const& Names() const { return OrDefault(ZurNameMaster::GetById(nameId)); }
};

class ZurMaster : public Table<ZurMaster, int, ZurRecord>
{
public:
    static constexpr std::string_view FileName = "ZurData";

    /// By the ZUR's number, not the row's. No other stage stands in for a missing one.
    static Record const* GetById(int zurId, int stage);

    /// The rows of all stages, lowest first. None for 0.
    static Rows GetByZurId(int zurId);
};

}
