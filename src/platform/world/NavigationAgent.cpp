#include "platform/world/NavigationAgent.h"

#include "platform/Frame.h"
#include "platform/world/Navigation.h"

namespace platform {

using glm::vec3;

/// Finds room for all agents once a frame.
class Crowd
{
public:
    static void Add(NavigationAgent& agent)
    {
        static auto const steps = GetFrame().onWalk.Subscribe([] { Step(); });
        agents.push_back(&agent);
    }
    static void Remove(NavigationAgent& agent) { std::erase(agents, &agent); }

private:
    static void Step()
    {
        if (GetClock().delta <= 0)
            return;
        for (auto* agent : agents)
            agent->position = agent->Object().transform.Position();
        for (size_t i = 0; i < agents.size(); ++i)
            for (size_t j = i + 1; j < agents.size(); ++j)
                Part(*agents[i], *agents[j]);
        for (auto* agent : agents)
            agent->position = Navigation::Project(agent->position, HUGE_VALF).value_or(agent->position);
    }

    /// Who has the higher number makes way; equals share it.
    static void Part(NavigationAgent& one, NavigationAgent& other)
    {
        auto const away = one.position - other.position;
        auto const distance = glm::length(away), overlap = one.radius + other.radius - distance;
        if (overlap <= 0)
            return;
        auto const way = distance > 0 ? away / distance : vec3(1, 0, 0);
        auto const share = one.priority == other.priority ? 0.5f : one.priority > other.priority ? 1.f : 0.f;
        one.position += way * (overlap * share);
        other.position -= way * (overlap * (1 - share));
    }

    static inline std::vector<NavigationAgent*> agents;
};

void NavigationAgent::OnEnable()
{
    position = Object().transform.Position();
    Crowd::Add(*this);
}

void NavigationAgent::OnDisable() { Crowd::Remove(*this); }

}
