#include "data/runtime/Character.h"

#include "data/runtime/RuntimeData.h"

namespace data::rt {

void Character::Init(std::shared_ptr<UserCharacter> const& user)
{
    Init(user, user ? Master::CharacterMaster::GetById(user->characterId, user->exceedLimitStage) : nullptr);
}

Master::CharacterExpRecord const& Character::expData() const
{
    return OrDefault(Master::CharacterExpMaster::GetLevelData(MasterRow().expId, userData ? userData->exp : 0));
}

int Character::ExpMax() const
{
    auto const& master = MasterRow();
    auto const* highest = Master::CharacterExpMaster::GetLevelDataByLevel(master.expId, master.levelMax);
    if (!highest)  // the table ends below
        highest = Master::CharacterExpMaster::GetLevelData(master.expId, std::numeric_limits<int>::max());
    return OrDefault(highest).totalExp;
}

CalcExpRes Character::calcExp(int beforeExp, int addExp) const
{
    int const expId = MasterRow().expId;
    int const afterExp = int(std::min<int64_t>(int64_t(beforeExp) + addExp, ExpMax()));
    auto const& before = OrDefault(Master::CharacterExpMaster::GetLevelData(expId, beforeExp));
    auto const& after = OrDefault(Master::CharacterExpMaster::GetLevelData(expId, afterExp));
    return {.beforeExp = before.totalExp,
            .beforeLevel = before.level,
            .afterExp = afterExp,
            .afterLevel = after.level,
            .nowLevelExp = after.totalExp,
            .nextLevelExp = after.totalExp + after.exp,
            .amount = after.exp > 0 ? float(afterExp - after.totalExp) / float(after.exp) : 1.0f};
}

CharacterParameter Character::calcBaseParameter(int level) const
{
    if (!isValid())
        return {};
    using User = UserCharacter;
    using Row = Master::CharacterRecord;
    auto const grown = [&](int User::*min, int User::*max, int Row::*masterMin, int Row::*masterMax) {
        int const low = OwnOr(min, masterMin), high = OwnOr(max, masterMax);
        return masterData->levelMax > 1 ? masterData->PromoteLevel(level, low, high) : low;
    };
    return {.fighting = grown(&User::fightMin, &User::fightMax, &Row::fightMin, &Row::fightMax),
            .shooting = grown(&User::shootMin, &User::shootMax, &Row::shootMin, &Row::shootMax),
            .hit = grown(&User::hitMin, &User::hitMax, &Row::hitMin, &Row::hitMax),
            .avoidance = grown(&User::avoidMin, &User::avoidMax, &Row::avoidMin, &Row::avoidMax),
            .hp = grown(&User::hpMin, &User::hpMax, &Row::hpMin, &Row::hpMax),
            .criticalRatio = grown(&User::criticalMin, &User::criticalMax, &Row::criticalMin, &Row::criticalMax),
            .criticalDamage = grown(&User::criticalDamageMin, &User::criticalDamageMax, &Row::criticalDamageMin, &Row::criticalDamageMax),
            .abnormalStastus = masterData->levelMax > 1 ? masterData->PromoteLevel(level, masterData->abnormalStatusMin, masterData->abnormalStatusMax)
                                                        : masterData->abnormalStatusMin};
}

CharacterParameter Character::calcTargetLevelTotalParameter(int level) const
{
    auto total = calcBaseParameter(level);
    total.fighting += support.fighting;
    total.shooting += support.shooting;
    total.hit += support.hit;
    total.avoidance += support.avoidance;
    total.hp += support.hp;
    return total;
}

void Character::AdjustUnitParam(CharacterParameter const& supportParam)
{
    support = {.fighting = AdjustParam(supportParam.fighting),
               .shooting = AdjustParam(supportParam.shooting),
               .hit = AdjustParam(supportParam.hit),
               .avoidance = AdjustParam(supportParam.avoidance),
               .hp = AdjustParam(supportParam.hp)};
}

Master::CharacterSkillRecord const* Character::characterSkill() const
{
    return userData ? Master::CharacterSkillMaster::GetBySkillId(CharacterSkillId(), userData->exceedLimitStage, userData->characterSkillLv) : nullptr;
}

Master::PassiveSkillRecord const* Character::passiveSkill() const
{
    return userData ? Master::PassiveSkillMaster::GetBySkillId(PassiveSkillId(), userData->exceedLimitStage, userData->passiveSkillLv) : nullptr;
}

Master::PassiveSkillRecord const* Character::exPassiveSkill() const
{
    return userData ? Master::PassiveSkillMaster::GetBySkillId(ExPassiveSkillId(), userData->exceedLimitStage, userData->exPassiveSkillLv) : nullptr;
}

bool Character::IsLeaderLevelSync() const
{
    return userData && std::min({userData->characterSkillLv, userData->passiveSkillLv, userData->exPassiveSkillLv}) >= HighestSkillLevel;
}

int Character::exceedLimitStageMax() const
{
    int highest = 1;
    for (auto const* stage : Master::CharacterMaster::GetByCharacterId(CharacterId()))
        highest = std::max(highest, stage->exceedLimitStage);
    return highest;
}

Master::CharacterExceedLimitMaterialRecord const* Character::exceedLimitMaterial() const
{
    return userData ? Master::CharacterExceedLimitMaterialMaster::GetExceedLimit(MasterRow().exceedLimitMaterialId, userData->exceedLimitStage + 1) : nullptr;
}

/// Without general fragments: whether one of them is worth it is for the player to say.
bool Character::canExceedLimit() const
{
    auto const* cost = ExceedLimitStage() < exceedLimitStageMax() ? exceedLimitMaterial() : nullptr;
    auto const& runtime = *RuntimeData::Instance();
    return cost && runtime.userStatus.Money() >= cost->money && runtime.itemData.Has(cost->itemId, cost->itemAmount) &&
           runtime.itemData.Has(cost->itemId2, cost->itemAmount2);
}

ExceedLimitCost Character::calcTotalNeeded(int fromStage, int toStage) const
{
    ExceedLimitCost total;
    toStage = std::min(toStage, exceedLimitStageMax());
    while (fromStage < toStage)
    {
        ++fromStage;
        auto const& cost = OrDefault(Master::CharacterExceedLimitMaterialMaster::GetExceedLimit(MasterRow().exceedLimitMaterialId, fromStage));
        total.money += cost.money;
        if (cost.itemId != 0)
            total.items[cost.itemId] += cost.itemAmount;
        if (cost.itemId2 != 0)
            total.items[cost.itemId2] += cost.itemAmount2;
    }
    return total;
}

}
