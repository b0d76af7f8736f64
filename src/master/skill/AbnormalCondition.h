// Abnormal conditions, which are the effects of skills and the states on units alike, and the attributes that inflict them.
#pragma once

#include "master/Table.h"
#include "master/skill/SkillEnums.h"

namespace ziz::Master {

/// One effect as the battle takes it.
struct SkillValue
{
    SkillParameterKind parameterId{};
    SkillTargetKind target{};
    std::array<float, 5> values{};
    std::array<std::string, 2> memos;
};

/// One effect of an abnormal condition; all rows with one `id` work together.
struct AbnormalConditionRecord
{
    int id = 0;
    int no = 0;
    std::string name;
    float duration = 0;       ///< seconds; -1 takes what is left of the state that inflicts this one
    int stackLimit = 0;       ///< 0: does not stack, only starts anew
    std::string icon;
    std::string description;  ///< key of the text that is shown
    std::string effect;
    int buffKind = 0;         ///< above 1: a debuff
    SkillParameterKind paramId1{};
    std::string memo1_1;      ///< what an ApplyAbnormal inflicts
    SkillTargetKind target1{};
    std::string memo1_2;
    float value1_1 = 0, value1_2 = 0, value1_3 = 0, value1_4 = 0, value1_5 = 0;

    SkillValue Effect() const;

    FIELDS(AbnormalConditionRecord, id, no, name, duration, stackLimit, icon, description, effect, buffKind, paramId1,
           memo1_1, target1, memo1_2, value1_1, value1_2, value1_3, value1_4, value1_5)
};

class AbnormalConditionMaster : public Table<AbnormalConditionMaster, std::string, AbnormalConditionRecord>
{
public:
    static constexpr std::string_view FileName = "AbnormalConditionData";

    static std::string KeyOf(Record const& record) { return fmt::format("{}_{}", record.id, record.no); }
    static Rows GetById(int id) { return Where(&Record::id, id); }
};

/// An element that a hit carries, and the state that it may inflict.
struct AttributeRecord
{
    int id = 0;
    std::string name;
    int abnormalConditionId = 0;
    float grantRate = 0;  ///< from 0 to 1
    int attributeGroupId = 0;

    FIELDS(AttributeRecord, id, name, abnormalConditionId, grantRate, attributeGroupId)
};

/// The battle keeps one value for each attribute, by the attribute's position in this table.
class AttributeMaster : public Table<AttributeMaster, int, AttributeRecord>
{
public:
    static constexpr std::string_view FileName = "AttributeData";

    static Rows GetByName(std::string_view name) { return Where(&Record::name, name); }
    static Rows GetByAttributeGroupId(int groupId) { return Where(&Record::attributeGroupId, groupId); }

    /// The group of the attribute; 0 if there is no such attribute.
    static int GetByAttributeId(int id) { return OrDefault(GetById(id)).attributeGroupId; }

    /// The position of the attribute, or the number of attributes if it is none of them.
    static int GetByIndexId(int id);
    static Record const& GetByIndexData(int index);
};

}
