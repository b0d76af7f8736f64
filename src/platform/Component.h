// A component gives a scene object something it does. The frame calls its hooks while it is active.
#pragma once

#include "platform/Fields.h"
#include "platform/Wait.h"

namespace platform {

class Component;
class SceneObject;

/// What content files and copies need to know of a component class.
struct ComponentType
{
    std::string_view name;
    size_t size;
    FieldList (*fields)();
    Component& (*add)(SceneObject&);
};

class Component : public Managed,
                  ListNode<class StartChain>, ListNode<class FixedStepChain>, ListNode<class UpdateChain>, ListNode<class LateUpdateChain>
{
public:
    Component();

    SceneObject& Object() const { return *object; }
    ComponentType const& GetType() const { return *type; }

    void SetEnabled(bool enabled);
    bool IsEnabled() const { return enabled; }
    bool IsActiveAndEnabled() const { return isOn; }
    /// Switches the whole object.
    void SetActive(bool active);

    /// Ends this component alone, at the end of the frame.
    void Destroy();

    /// Ends the task when this component is switched off or destroyed.
    Task<> StartRoutine(Task<> routine);

protected:
    /// Once, as soon as the object is active.
    virtual void OnWake() {}
    virtual void OnEnable() {}
    /// Once, before the first frame in which it is active.
    virtual void OnStart() {}
    virtual void OnFixedStep();
    virtual void OnUpdate();
    virtual void OnLateUpdate();
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnTriggerEnter(SceneObject&) {}
    virtual void OnTriggerExit(SceneObject&) {}

private:
    friend class SceneObject;
    friend struct Hooks;

    void Switch();
    /// An error in a hook is logged: the other components still get theirs.
    void Call(void (Component::*hook)());
    /// The last hook, if there was a first one.
    void End();

    SceneObject* object;
    Keep objectMemory;  // tasks of a component go on after its object has ended
    ComponentType const* type = nullptr;
    std::optional<CancelSource> whileOn;
    bool enabled = true;
    bool isOn = false;
    bool isAwake = false;
    bool isStarted = false;
};

/// The frame's walks over all components that are on.
struct Hooks
{
    static void Start();
    static void FixedStep();
    static void Update();
    static void LateUpdate();
    /// Tells the components of an object that another one has entered or left its trigger, or the other way round.
    static void Trigger(SceneObject& object, SceneObject& other, bool enters);
};

/// Makes components known by name to content files.
void RegisterComponent(ComponentType const& type);
ComponentType const* FindComponentType(std::string_view name);

/// What a Ref member refers to, for copies and content files.
struct RefOps
{
    Managed* (*get)(void const* ref);
    /// False if the object is not of the member's type.
    bool (*set)(void* ref, Managed* object);
    /// The component that a tree made from a field list gives this member; null for a plain object.
    ComponentType const* (*component)();
};

}
