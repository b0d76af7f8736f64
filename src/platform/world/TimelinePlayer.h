// Plays timelines, one at a time; an object may have several players.
#pragma once

#include "platform/Enum.h"
#include "platform/Event.h"
#include "platform/SceneObject.h"
#include "platform/world/Timeline.h"

namespace platform {

ENUM(PlayState, Stopped, Playing, Paused)

class TimelinePlayer : public Component, ListNode<class TimelineChain>
{
public:
    std::shared_ptr<Timeline const> timeline;
    bool loop = false;
    bool unscaled = false;           ///< runs on while the game's time stands still
    double time = 0;                 ///< set it and call Evaluate to jump there

    /// The object on which a track's clips play: its animator, its place. None leaves them out.
    void Bind(std::string_view track, SceneObject* object);

    /// From where it is, and from the beginning after it was stopped or has ended.
    void Play();
    void Play(std::shared_ptr<Timeline const> other);
    void Pause();
    void Resume();
    /// Back to the beginning. Tells onStopped, as the end of the timeline does.
    void Stop();
    /// Shows what is to be seen at `time`, without events.
    void Evaluate();

    PlayState State() const { return state; }
    float Duration() const { return timeline ? timeline->duration : 0; }

    Event<TimelineEvent> onEvent;
    Event<TimelineClip, Ref<SceneObject>> onClipStart;   ///< with the object that its track is bound to
    Event<TimelineClip, Ref<SceneObject>> onClipEnd;
    Event<> onStopped;

private:
    void OnEnable() override;
    void OnDisable() override;
    void Step(double seconds);
    void Advance(double from, double to);
    void Begin(TimelineClip const& clip, SceneObject* object, double now);
    void End(TimelineClip const& clip, SceneObject* object);
    SceneObject* Bound(std::string_view track) const;

    PlayState state = PlayState::Stopped;
    std::map<std::string, Ref<SceneObject>, std::less<>> bound;

    FIELDS(TimelinePlayer, timeline, loop, unscaled)
};

}
