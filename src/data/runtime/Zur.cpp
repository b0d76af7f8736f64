#include "data/runtime/Zur.h"

#include "data/runtime/RuntimeData.h"
#include "platform/Log.h"
#include "utility/Numbers.h"
#include "utility/Text.h"

namespace data::rt {

void ZUR::Init(std::shared_ptr<UserZur> const& user)
{
    Init(user, user ? Master::ZurMaster::GetById(user->zurId, user->exceedLimitStage) : nullptr);
    Assert(!userData || masterData, "ZUR: {}", ZurId());
}

std::vector<int> ZUR::categories() const
{
    std::vector<int> numbers;
    for (auto const& part : Split(MasterRow().categoryString, ","))
    {
        auto number = ParseNumber<int>(Trim(part));
        if (!number)
        {
            LogError("ZUR:{}:{} category error:{}", ZurId(), MasterRow().name, MasterRow().categoryString);
            return {};
        }
        numbers.push_back(*number);
    }
    return numbers;
}

Master::ZurSkillRecord const* ZUR::ZurSkill() const
{
    return userData ? Master::ZurSkillMaster::GetBySkillId(ZurSkillId(), userData->exceedLimitStage, userData->zurSkillLv) : nullptr;
}

Master::PassiveSkillRecord const* ZUR::passiveSkill_1() const
{
    return userData ? Master::PassiveSkillMaster::GetBySkillId(PassiveSkillId_1(), userData->exceedLimitStage, userData->passiveSkillLv_1) : nullptr;
}

Master::PassiveSkillRecord const* ZUR::passiveSkill_2() const
{
    return userData ? Master::PassiveSkillMaster::GetBySkillId(PassiveSkillId_2(), userData->exceedLimitStage, userData->passiveSkillLv_2) : nullptr;
}

Master::ZurExceedLimitMaterialRecord const* ZUR::exceedLimitMaterial() const
{
    return userData ? Master::ZurExceedLimitMaterialMaster::GetExceedLimit(MasterRow().exceedLimitMaterialId, userData->exceedLimitStage + 1) : nullptr;
}

std::shared_ptr<Weapon> ZUR::GetWeapon() const
{
    auto const& runtime = *RuntimeData::Instance();
    auto const carried = runtime.GetWeapon(UserWeaponId());
    return carried ? carried : runtime.getDefaultWeapon(MasterRow().defaultWeaponId);
}

std::vector<Master::RandomPropertyRecord const*> ZUR::RandomProperties() const
{
    if (!userData)
        return {};
    return PropertiesOf({userData->randomPropertyId_1, userData->randomPropertyId_2, userData->randomPropertyId_3});
}

bool ZUR::canExceedLimit() const
{
    auto const* cost = exceedLimitMaterial();
    auto const& runtime = *RuntimeData::Instance();
    return cost && runtime.userStatus.Money() >= cost->money && runtime.itemData.Has(cost->itemId, cost->itemAmount);
}

ExceedLimitCost ZUR::calcTotalNeeded(int fromStage, int toStage) const
{
    ExceedLimitCost total;
    toStage = std::min(toStage, MasterRow().exceedLimitStageMax());
    while (fromStage < toStage)
    {
        ++fromStage;
        auto const& cost = OrDefault(Master::ZurExceedLimitMaterialMaster::GetExceedLimit(MasterRow().exceedLimitMaterialId, fromStage));
        total.money += cost.money;
        if (cost.itemId != 0)
            total.items[cost.itemId] += cost.itemAmount;
    }
    return total;
}

}
