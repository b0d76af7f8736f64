#include "data/guide/Growth.h"

#include "data/guide/Owned.h"
#include "data/quest/SortieData.h"
#include "data/runtime/RuntimeData.h"

namespace data::rt {

namespace {

ValueChange ChangeOf(std::string_view name, int before, int after)
{
    return {std::string(name), fmt::to_string(before), fmt::to_string(after)};
}

void AddMoney(Price& price, int money)
{
    if (money > 0)
        price.emplace_back(ItemContainerType::Money, 0, money);
}

Price PriceOf(Master::SkillStrengthenRecord const& step)
{
    Price price;
    for (auto const& [itemId, amount] : {std::pair(step.itemId_1, step.itemAmount_1), std::pair(step.itemId_2, step.itemAmount_2),
                                         std::pair(step.itemId_3, step.itemAmount_3), std::pair(step.itemId_4, step.itemAmount_4)})
        if (itemId != 0 && amount > 0)
            price.emplace_back(ItemContainerType::Item, itemId, amount);
    AddMoney(price, step.money);
    return price;
}

template <class Row>
void AddStep(std::vector<SkillStep>& steps, SkillPage now, Row const* skill)
{
    if (now.IsEmpty())
        return;
    auto& step = steps.emplace_back();
    step.now = std::move(now);
    if (auto const* cost = skill ? skill->GetStrengthen(step.now.level) : nullptr)
    {
        step.next = PageOf(step.now.slot, step.now.skillId, step.now.rank, step.now.level + 1);
        step.price = PriceOf(*cost);
    }
}

template <class Row>
void CompareSkill(LimitBreak& step, SkillSlot slot, Row const& now, Row const& then, int Row::*skillId)
{
    auto const before = PageOf(slot, now.*skillId, now.exceedLimitStage, 1), after = PageOf(slot, then.*skillId, then.exceedLimitStage, 1);
    if (step.skills.empty() && !before.IsEmpty() && !after.IsEmpty() && before.icon != after.icon)
        step.skills = {before, after};
}

void Charge(LimitBreak& step, ExceedLimitCost const& cost, int generalFragment, auto isOwnFragment)
{
    for (auto const& [itemId, amount] : cost.items)
    {
        ItemContainer const item(ItemContainerType::Item, itemId, amount);
        if (item.Item() && isOwnFragment(*item.Item()))
            step.fragments = {itemId, generalFragment, amount};
        else if (amount > 0)
            step.price.push_back(item);
    }
    AddMoney(step.price, cost.money);
}

}

bool CanPay(Price const& price)
{
    return std::ranges::all_of(price, [](auto const& part) { return Shortage(part) == 0; });
}

int64_t FragmentNeed::Owned() const
{
    auto const& items = RuntimeData::Instance()->itemData;
    return int64_t(items.getItemNum(own)) + items.getItemNum(general);
}

std::vector<ValueChange> Compare(CharacterParameter const& before, CharacterParameter const& after)
{
    return {ChangeOf("格闘", before.fighting, after.fighting), ChangeOf("射撃", before.shooting, after.shooting), ChangeOf("命中", before.hit, after.hit),
            ChangeOf("回避", before.avoidance, after.avoidance), ChangeOf("耐久", before.hp, after.hp)};
}

std::vector<SkillStep> SkillStepsOf(Character const& pilot)
{
    std::vector<SkillStep> steps;
    AddStep(steps, PageOf(pilot, SkillSlot::PilotSkill), pilot.characterSkill());
    AddStep(steps, PageOf(pilot, SkillSlot::PilotPassive), pilot.passiveSkill());
    AddStep(steps, PageOf(pilot, SkillSlot::SupportPassive), pilot.exPassiveSkill());
    return steps;
}

std::vector<SkillStep> SkillStepsOf(ZUR const& zur)
{
    std::vector<SkillStep> steps;
    AddStep(steps, PageOf(zur, SkillSlot::ZurSkill), zur.ZurSkill());
    AddStep(steps, PageOf(zur, SkillSlot::ZurPassive1), zur.passiveSkill_1());
    AddStep(steps, PageOf(zur, SkillSlot::ZurPassive2), zur.passiveSkill_2());
    return steps;
}

LimitBreak LimitBreakOf(Character const& pilot, int stage)
{
    auto const& now = pilot.MasterRow();
    auto const& then = OrDefault(Master::CharacterMaster::GetById(pilot.CharacterId(), stage));
    LimitBreak step;
    step.stage = stage;
    step.values = Compare(now.CalcBaseParameter(now.levelMax), then.CalcBaseParameter(then.levelMax));
    step.values.insert(step.values.begin(), ChangeOf("Lv上限", now.levelMax, then.levelMax));
    using Row = Master::CharacterRecord;
    CompareSkill(step, SkillSlot::PilotSkill, now, then, &Row::characterSkillId);
    CompareSkill(step, SkillSlot::PilotPassive, now, then, &Row::passiveSkillId);
    CompareSkill(step, SkillSlot::SupportPassive, now, then, &Row::exPassiveSkillId);
    Charge(step, pilot.calcTotalNeeded(pilot.ExceedLimitStage(), stage), GeneralItemId(GeneralItem::PilotFragment, now.rarity), [&](auto const& item) {
        return item.itemKind == ItemKind::CharacterExceedLimit && item.param_1 == pilot.CharacterId();
    });
    return step;
}

LimitBreak LimitBreakOf(ZUR const& zur, int stage)
{
    auto const& now = zur.MasterRow();
    auto const& then = OrDefault(Master::ZurMaster::GetById(zur.ZurId(), stage));
    LimitBreak step;
    step.stage = stage;
    step.values = {ChangeOf("耐久", now.durable, then.durable), ChangeOf("機動", int(now.zurAgentMoveSpeed), int(then.zurAgentMoveSpeed)),
                   HasReload(now) ? ChangeOf("装填", now.reload, then.reload) : ValueChange("装填", "-", "-")};
    using Row = Master::ZurRecord;
    CompareSkill(step, SkillSlot::ZurSkill, now, then, &Row::zurSkillId);
    CompareSkill(step, SkillSlot::ZurPassive1, now, then, &Row::passiveSkillId_1);
    CompareSkill(step, SkillSlot::ZurPassive2, now, then, &Row::passiveSkillId_2);
    Charge(step, zur.calcTotalNeeded(zur.ExceedLimitStage(), stage), GeneralItemId(GeneralItem::ZurFragment, now.rarity),
           [](auto const& item) { return item.itemKind == ItemKind::Fragment; });
    return step;
}

bool HasReload(Master::ZurRecord const& zur)
{
    constexpr int assaultCannon = 2001;
    return zur.weaponKind == assaultCannon;
}

std::string HindranceOnSortie(int64_t zurId, std::string_view deed)
{
    return IsOnSortie(zurId) ? fmt::format("出撃中のため、{}できません。", deed) : "";
}

std::string HindranceInUse(int64_t zurId, std::string_view deed)
{
    bool const isLent = RuntimeData::Instance()->userStatus->unitZurId == zurId;
    return isLent ? fmt::format("貸出ユニットに登録中のため、{}できません。", deed) : HindranceOnSortie(zurId, deed);
}

}
