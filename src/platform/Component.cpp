#include "platform/Component.h"

#include "platform/SceneObject.h"

namespace platform {

namespace {

/// The object whose component is being made, so that a constructor can reach it.
SceneObject* madeFor = nullptr;

ListNode<StartChain> starting;
ListNode<FixedStepChain> fixedSteps;
ListNode<UpdateChain> updates;
ListNode<LateUpdateChain> lateUpdates;

std::map<std::string_view, ComponentType const*>& Registry()
{
    static std::map<std::string_view, ComponentType const*> types;
    return types;
}

}

void SceneObject::Expect()
{
    madeFor = this;
}

Component::Component() : object(std::exchange(madeFor, nullptr)), objectMemory(object)
{
    if (!object)
        throw std::logic_error("a component is made by SceneObject::Add");
}

void Component::SetEnabled(bool wanted)
{
    enabled = wanted;
    Switch();
}

void Component::SetActive(bool active)
{
    object->SetActive(active);
}

void Component::Switch()
{
    bool on = enabled && object->IsActive() && IsAlive();
    if (object->IsActive() && !std::exchange(isAwake, true))
        Call(&Component::OnWake);
    if (on == isOn)
        return;

    isOn = on;
    if (on)
    {
        if (isStarted)
            fixedSteps.PushBack(*this), updates.PushBack(*this), lateUpdates.PushBack(*this);
        else
            starting.PushBack(*this);
        Call(&Component::OnEnable);
        return;
    }

    ListNode<StartChain>::Unlink();
    ListNode<FixedStepChain>::Unlink();
    ListNode<UpdateChain>::Unlink();
    ListNode<LateUpdateChain>::Unlink();
    Call(&Component::OnDisable);
    if (auto routines = std::exchange(whileOn, std::nullopt))
        routines->Cancel();
}

void Component::Call(void (Component::*hook)())
{
    auto const name = type->name;  // a hook may end this very component
    try
    {
        (this->*hook)();
    }
    catch (...)
    {
        LogException(std::current_exception(), name);
    }
}

void Component::End()
{
    if (isAwake)
        Call(&Component::OnDestroy);
}

void Component::Destroy()
{
    // The object may go first and take this component with it.
    [](Ref<Component> self) -> Task<> {
        co_await NextFrame(Step::EndOfFrame);
        if (!self)
            co_return;
        self->SetEnabled(false);
        self->End();
        auto& all = self->object->components;
        std::erase_if(all, [&](auto const& component) { return self == component.Get(); });
    }(this).Forget();
}

Task<> Component::StartRoutine(Task<> routine)
{
    if (!isOn)
    {
        routine.Cancel();
        return routine;
    }
    if (!whileOn)
        whileOn.emplace();
    routine.EndWith(whileOn->Token());
    return routine;
}

// Whoever does not override a hook is asked once, then no more.
void Component::OnFixedStep() { ListNode<FixedStepChain>::Unlink(); }
void Component::OnUpdate() { ListNode<UpdateChain>::Unlink(); }
void Component::OnLateUpdate() { ListNode<LateUpdateChain>::Unlink(); }

void Hooks::Start()
{
    // Starting one object may make others active; they start in this frame too.
    while (auto* node = starting.First())
    {
        node->Unlink();
        auto& component = static_cast<Component&>(*node);
        component.isStarted = true;
        fixedSteps.PushBack(component);
        updates.PushBack(component);
        lateUpdates.PushBack(component);
        component.Call(&Component::OnStart);
    }
}

void Hooks::FixedStep() { ForEachNode(fixedSteps, [](auto& node) { static_cast<Component&>(node).Call(&Component::OnFixedStep); }); }
void Hooks::Update() { ForEachNode(updates, [](auto& node) { static_cast<Component&>(node).Call(&Component::OnUpdate); }); }
void Hooks::LateUpdate() { ForEachNode(lateUpdates, [](auto& node) { static_cast<Component&>(node).Call(&Component::OnLateUpdate); }); }

void Hooks::Trigger(SceneObject& object, SceneObject& other, bool enters)
{
    for (auto const& component : std::vector(object.components))
        try
        {
            if (component->isOn)
                enters ? component->OnTriggerEnter(other) : component->OnTriggerExit(other);
        }
        catch (...)
        {
            LogException(std::current_exception(), component->type->name);
        }
}

/// Content files could not tell two of one name apart: one would silently get the other's layout. No file names a template.
void RegisterComponent(ComponentType const& type)
{
    auto const* known = std::exchange(Registry()[type.name], &type);
    if (known && known != &type && !type.name.ends_with('>'))
        throw std::logic_error(fmt::format("Two component classes are called {}: rename one", type.name));
}

ComponentType const* FindComponentType(std::string_view name)
{
    auto found = Registry().find(name);
    return found == Registry().end() ? nullptr : found->second;
}

}
