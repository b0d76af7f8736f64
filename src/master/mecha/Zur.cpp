#include "master/mecha/Zur.h"

#include "master/skill/ZurSkill.h"
#include "platform/Log.h"
#include "utility/Numbers.h"

namespace ziz::Master {

ZurStaminaMaster::Record const* ZurStaminaMaster::GetStamina(int generation, Rarity rarity)
{
    return First([&](Record const& row) { return row.generation == generation && row.rarity == rarity; });
}

ZurWeaponSettingMaster::Record const& ZurWeaponSettingMaster::GetByWeaponId(int zurId, int weaponId)
{
    return OrDefault(First([&](Record const& row) { return row.zurId == zurId && row.weaponId == weaponId; }));
}

template <class Table>
static typename Table::Record const* Find(int zurId, int id)
{
    auto const* row = Table::GetById(id);
    Assert(row, "{}:{}", zurId, id);
    return row;
}

ZurIllustSetRecord const* ZurRecord::illustSet() const { return Find<ZurIllustSetMaster>(zurId, illustSetId); }
ZurModelRecord const* ZurRecord::model() const { return Find<ZurModelMaster>(zurId, modelId); }

std::vector<ZurExceedLimit> ZurRecord::ExceedLimits() const
{
    std::vector<ZurExceedLimit> stages;
    for (auto const* row : ZurMaster::GetByZurId(zurId))
    {
        auto& stage = stages.emplace_back(row->exceedLimitMax());
        if (auto const* skill = ZurSkillMaster::GetBySkillId(row->zurSkillId, row->exceedLimitStage, 1))
            stage.movie = OrDefault(skill->Description()).moivie;
    }
    return stages;
}

ZurExceedLimit ZurRecord::exceedLimitMax() const
{
    return {.stage = exceedLimitStage, .reload = reload, .mobility = zurAgentMoveSpeed, .durable = durable,
            .zurSkillId = zurSkillId, .passiveSkillId_1 = passiveSkillId_1, .passiveSkillId_2 = passiveSkillId_2};
}

int ZurRecord::exceedLimitStageMax() const
{
    auto const rows = ZurMaster::GetByZurId(zurId);
    return rows.empty() ? 1 : rows.back()->exceedLimitStage;
}

std::array<int, 3> ZurRecord::exceedLimitStageMaxParameters() const
{
    auto const rows = ZurMaster::GetByZurId(zurId);
    if (rows.empty())
        return {};

    auto const& highest = *rows.back();
    return {highest.durable, ToInt(std::floor(highest.zurAgentMoveSpeed)), highest.reload};
}

ZurMaster::Record const* ZurMaster::GetById(int zurId, int stage)
{
    for (auto const* row : GetByZurId(zurId))
        if (row->exceedLimitStage == stage)
            return row;
    return nullptr;
}

ZurMaster::Rows ZurMaster::GetByZurId(int zurId)
{
    if (zurId == 0)
        return {};

    auto rows = Where(&Record::zurId, zurId);
    std::ranges::stable_sort(rows, {}, &Record::exceedLimitStage);
    return rows;
}

}
