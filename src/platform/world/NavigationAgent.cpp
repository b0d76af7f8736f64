#include "platform/world/NavigationAgent.h"

#include "platform/Frame.h"
#include "platform/world/Navigation.h"

namespace platform {

using glm::vec3;

/// Moves all agents once a frame.
class Crowd
{
public:
    static void Add(NavigationAgent& agent)
    {
        static auto const steps = GetFrame().onWalk.Subscribe([] { Step(GetClock().delta); });
        agents.push_back(&agent);
    }
    static void Remove(NavigationAgent& agent) { std::erase(agents, &agent); }

private:
    static void Step(float seconds)
    {
        if (seconds <= 0)
            return;
        for (auto* agent : agents)
            Walk(*agent, seconds);
        for (size_t i = 0; i < agents.size(); ++i)
            for (size_t j = i + 1; j < agents.size(); ++j)
                Part(*agents[i], *agents[j]);
        for (auto* agent : agents)
            Place(*agent, seconds);
    }

    static void Walk(NavigationAgent& agent, float seconds)
    {
        if (!agent.movesObject)
            agent.position = agent.Object().transform.Position();
        auto wanted = vec3(0);
        if (agent.destination && !agent.isStopped)
        {
            auto const way = NextCorner(agent) - agent.position;
            auto const distance = glm::length(way);
            if (agent.RemainingDistance() > std::max(agent.stoppingDistance, 0.01f) && distance > 0)
                wanted = way / distance * std::min({agent.speed, distance / seconds, BrakingSpeed(agent, distance)});
            else
                Arrive(agent);
        }
        auto const change = wanted - agent.velocity;
        auto const most = agent.acceleration * seconds, much = glm::length(change);
        agent.velocity += much > most ? change * (most / much) : change;
        agent.position += agent.velocity * seconds;
    }

    /// From which it can still stop in time.
    static float BrakingSpeed(NavigationAgent const& agent, float distance)
    {
        constexpr float Share = 0.8f;
        return std::sqrt(2 * Share * agent.acceleration * distance);
    }

    /// Who wanted to stop earlier runs out.
    static void Arrive(NavigationAgent& agent)
    {
        if (agent.stoppingDistance == 0)
            agent.velocity = vec3(0);
        agent.ResetPath();
    }

    /// Most destinations are in plain sight.
    static vec3 NextCorner(NavigationAgent const& agent)
    {
        if (Navigation::IsClear(agent.position, *agent.destination))
            return *agent.destination;
        return Navigation::FindPath(agent.position, *agent.destination)[1];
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

    static void Place(NavigationAgent& agent, float seconds)
    {
        agent.position = Navigation::Project(agent.position, HUGE_VALF).value_or(agent.position);
        auto& transform = agent.Object().transform;
        if (agent.movesObject)
            transform.SetPosition(agent.position);
        if (!agent.turnsObject || glm::length(agent.velocity) < 0.1f)
            return;
        auto const wanted = glm::angleAxis(std::atan2(agent.velocity.x, agent.velocity.z), vec3(0, 1, 0)), now = transform.Rotation();
        auto const angle = glm::degrees(2 * std::acos(std::min(1.f, std::abs(glm::dot(now, wanted)))));
        transform.SetRotation(glm::slerp(now, wanted, std::min(1.f, agent.angularSpeed * seconds / std::max(angle, 0.001f))));
    }

    static inline std::vector<NavigationAgent*> agents;
};

void NavigationAgent::OnEnable()
{
    position = Object().transform.Position();
    velocity = vec3(0);
    Crowd::Add(*this);
}

void NavigationAgent::OnDisable()
{
    Crowd::Remove(*this);
    ResetPath();
}

void NavigationAgent::SetDestination(vec3 wanted)
{
    destination = Navigation::Project(wanted, HUGE_VALF).value_or(wanted);
    isComplete = glm::distance(*destination, wanted) < 1;
}

void NavigationAgent::ResetPath()
{
    destination.reset();
    isComplete = true;
}

float NavigationAgent::RemainingDistance() const
{
    return destination ? glm::distance(position, *destination) : 0;
}

std::vector<vec3> NavigationAgent::Corners() const
{
    return destination ? Navigation::FindPath(position, *destination) : std::vector<vec3>{};
}

bool NavigationAgent::IsOnGround() const
{
    return IsActiveAndEnabled() && Navigation::Project(position).has_value();
}

bool NavigationAgent::Warp(vec3 wanted)
{
    auto const free = Navigation::Project(wanted, 10);
    if (!free)
        return false;
    ResetPath();
    velocity = vec3(0);
    position = *free;
    Object().transform.SetPosition(position);
    return true;
}

}
