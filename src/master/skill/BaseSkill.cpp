#include "master/skill/BaseSkill.h"

#include "platform/Log.h"

#include <unordered_set>

namespace ziz::Master {

namespace {

/// Gives each operator below a root its children. A child that leads back to its own parent is left out.
class TreeLinker
{
public:
    explicit TreeLinker(BaseSkillMaster::Rows const& nodes) : nodes(nodes) {}

    void Link(BaseSkillRecord const& node)
    {
        if (!node.IsOperation() || !linked.insert(&node).second)
            return;

        node.children.clear();
        path.push_back(&node);
        for (auto const* child : nodes)
            if (child->parentNo == node.no)
                LinkChild(node, *child);
        path.pop_back();
    }

private:
    void LinkChild(BaseSkillRecord const& node, BaseSkillRecord const& child)
    {
        if (std::ranges::find(path, &child) != path.end())
        {
            LogError("BaseSkillData: the parents of row {} lead back to it. It is left out of its own tree.",
                     BaseSkillMaster::KeyOf(child));
            return;
        }
        node.children.push_back(&child);
        Link(child);
    }

    BaseSkillMaster::Rows const& nodes;
    BaseSkillMaster::Rows path;
    std::unordered_set<BaseSkillRecord const*> linked;
};

}

bool BaseSkillRecord::IsOperation() const
{
    return conditionKind == SkillConditionKind::OperationOr || conditionKind == SkillConditionKind::OperationAnd;
}

std::array<int, 5> BaseSkillRecord::ConditionParams() const
{
    return {conditionParam1, conditionParam2, conditionParam3, conditionParam4, conditionParam5};
}

std::string BaseSkillMaster::KeyOf(Record const& record)
{
    return fmt::format("{}_{}_{}", record.category, record.id, record.no);
}

void BaseSkillMaster::OnSetup()
{
    std::unordered_map<int, Rows> skills;
    for (auto const* node : GetAllRecords())
        skills[node->id].push_back(node);

    for (auto const& [id, nodes] : skills)
    {
        TreeLinker linker(nodes);
        for (auto const* node : nodes)
            if (node->parentNo == 0)
                linker.Link(*node);
    }
}

SkillEffect::SkillEffect(int baseSkillId, int attackCountMin, int attackCountMax)
    : attackCountMin(attackCountMin), attackCountMax(attackCountMax)
{
    conditions = BaseSkillMaster::GetById(baseSkillId);
    std::erase_if(conditions, [](auto const* node) { return node->parentNo != 0; });
}

}
