// Plays the states of a controller on the object and what is below it. A state that no file describes exists
// and is finished at once, so that nobody waits in vain for its end.
#pragma once

#include "platform/Event.h"
#include "platform/content/AnimatorController.h"

#include <set>

namespace platform {

class Animator : public Component, ListNode<class AnimatorChain>
{
public:
    using Controller = std::shared_ptr<AnimatorController const>;

    float speed = 1;
    bool unscaled = false;         ///< runs on while the game's time stands still

    /// Begins a state, though it may be the present one. `from` is 0 at its beginning and 1 at its end.
    void Play(std::string_view state, int layer = 0, float from = 0);
    /// The same, until the state has ended or another one has followed.
    Task<> PlayToEnd(std::string state, int layer = 0);

    std::string_view StateName(int layer = 0) const { return At(layer).name; }
    std::string_view StateTag(int layer = 0) const;
    /// In seconds; 0 for a state without a file.
    float StateLength(int layer = 0) const;
    /// 0 at the beginning of the state and 1 at its end. Goes on rising, also while the object is hidden.
    float NormalizedTime(int layer = 0) const;
    /// Whether the controller's file describes it.
    bool HasState(std::string_view state) const { return controller && controller->Find(state); }

    /// Null stops everything and leaves the objects as they are.
    void SetController(Controller wanted);
    Controller const& GetController() const { return controller; }

    void SetFloat(std::string_view parameter, float value) { parameters[std::string(parameter)] = value; }
    void SetInteger(std::string_view parameter, int value) { parameters[std::string(parameter)] = value; }
    void SetBool(std::string_view parameter, bool value) { parameters[std::string(parameter)] = value; }
    double GetParameter(std::string_view parameter) const;
    /// Stays set until a rule has used it.
    void SetTrigger(std::string_view parameter) { triggers.emplace(parameter); }
    void ResetTrigger(std::string_view parameter) { triggers.erase(std::string(parameter)); }

    /// Goes on by so many seconds at once. With 0 it only changes state, if it is time to.
    void Step(float seconds);

    /// The timed events of this name.
    Event<AnimationEvent>& On(std::string_view name) { return events[std::string(name)]; }
    Event<std::string, int> onEnter;       ///< name and layer of the state
    Event<std::string, int> onExit;

private:
    struct Layer
    {
        std::string name;
        AnimatorState const* state = nullptr;      ///< none if no file describes it
        ClipPlayer clip;
        double time = 0;                           ///< seconds at the state's own speed

        void Show() const;
    };

    void OnEnable() override;
    void OnDisable() override;

    static void StepAll();
    Layer const& At(int layer) const;
    double Speed(Layer const& layer) const;
    void BeginFirstStates();
    void Enter(std::string const& name, int layer, float from = 0);
    void TakeRule(int layer);
    bool Holds(AnimatorCondition const& condition) const;
    void Advance(int layer, double seconds);
    void Send(AnimationEvent const& event);

    Controller controller;
    std::vector<Layer> layers;
    int changes = 0;                               ///< of states and controllers, to notice those made by a handler
    bool beginsAnew = true;                        ///< once the object is shown
    double hiddenSince = 0;
    std::map<std::string, double, std::less<>> parameters;
    std::set<std::string, std::less<>> triggers;
    std::map<std::string, Event<AnimationEvent>, std::less<>> events;

    FIELDS(Animator, controller, speed, unscaled)
};

}
