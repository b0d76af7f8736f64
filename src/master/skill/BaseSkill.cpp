#include "master/skill/BaseSkill.h"

#include "platform/Log.h"

#include <unordered_set>

namespace ziz::Master {

namespace {

using Nodes = std::vector<BaseSkillRecord*>;

/// Gives each operator below a root its children. One that leads back to its own parent is left out.
class TreeLinker
{
public:
    explicit TreeLinker(Nodes const& nodes) : nodes(nodes) {}

    void Link(BaseSkillRecord& node)
    {
        if (!node.IsOperation() || !linked.insert(&node).second)
            return;

        path.push_back(&node);
        for (auto* child : nodes)
            if (child->parentNo == node.no)
                LinkChild(node, *child);
        path.pop_back();
    }

private:
    void LinkChild(BaseSkillRecord& node, BaseSkillRecord& child)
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

    Nodes const& nodes;
    Nodes path;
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

void BaseSkillMaster::Prepare(std::vector<Record>& nodes)
{
    std::unordered_map<int, Nodes> skills;
    for (auto& node : nodes)
    {
        node.children.clear();  // a copied row brings those of its original
        skills[node.id].push_back(&node);
    }

    for (auto const& [id, skill] : skills)
    {
        TreeLinker linker(skill);
        for (auto* node : skill)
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
