#include "utility/Astar.h"

#include <glm/geometric.hpp>

#include <unordered_set>

namespace Extensions::astar {

namespace {

struct Step
{
    Node* node;
    int previous;
    float cost;
};

std::vector<Node*> WayTo(int last, std::vector<Step> const& steps)
{
    std::vector<Node*> way;
    for (int at = last; at >= 0; at = steps[size_t(at)].previous)
        way.push_back(steps[size_t(at)].node);
    std::ranges::reverse(way);
    return way;
}

}

void Astar::OnWake()
{
    for (auto const& child : Object().GetChildren())
        if (auto* node = child->Get<Node>())
            AddNode(*node);
}

void Astar::AddNode(Node& node)
{
    nodes.push_back(node);
    for (auto const& link : node.linkNodes)
        if (link && std::ranges::find(link->linkNodes, Ref(node)) == link->linkNodes.end())
            link->linkNodes.push_back(node);
}

Node* Astar::Find(std::string_view name) const
{
    auto found = std::ranges::find_if(nodes, [&](auto const& node) { return node && node->Object().name == name; });
    return found == nodes.end() ? nullptr : found->Get();
}

Node* Astar::Find(glm::vec3 point) const
{
    auto distance = [&](auto const& node) { return node ? glm::distance(node->Point(), point) : INFINITY; };
    auto nearest = std::ranges::min_element(nodes, {}, distance);
    return nearest == nodes.end() ? nullptr : nearest->Get();
}

std::vector<Node*> Astar::Process(Node* start, Node* target) const
{
    if (!start || !target)
        throw std::invalid_argument("a way needs a point at each end");
    if (start == target)
        return {start};

    std::vector<Step> steps{{start, -1, 0}};
    std::unordered_set<Node*> seen{start};
    std::multimap<float, int> open{{0.0f, 0}};  // equal scores leave in the order in which they came
    while (!open.empty())
    {
        int const current = open.extract(open.begin()).mapped();
        auto const [node, previous, cost] = steps[size_t(current)];
        for (auto const& link : node->linkNodes)
        {
            auto* next = link.Get();
            if (!next || !seen.insert(next).second)
                continue;

            steps.push_back({next, current, cost + glm::distance(node->Point(), next->Point())});
            int const added = int(steps.size()) - 1;
            if (next == target)
                return WayTo(added, steps);
            open.emplace(steps.back().cost + glm::distance(next->Point(), target->Point()), added);
        }
    }
    return {};
}

}
