// Plays timelines, one at a time; an object may have several players.
#pragma once

#include "platform/Event.h"
#include "platform/SceneObject.h"
#include "platform/world/Timeline.h"

namespace platform {

class TimelinePlayer : public Component, ListNode<class TimelineChain>
{
public:
    std::shared_ptr<Timeline const> timeline;
    bool loop = false;

    /// The object on which a track's clips play: its animator, its place. None leaves them out.
    void Bind(std::string_view track, SceneObject* object);

    /// From the beginning, unless it plays already.
    void Play();
    void Play(std::shared_ptr<Timeline const> other);
    /// Tells onStopped, as the end of the timeline does.
    void Stop();

    Event<TimelineEvent> onEvent;
    Event<> onStopped;

private:
    void OnEnable() override;
    void OnDisable() override;
    void Step(double seconds);
    void Advance(double from, double to);
    void Begin(TimelineClip const& clip, SceneObject* object, double now);
    void End(TimelineClip const& clip, SceneObject* object);
    SceneObject* Bound(std::string_view track) const;

    bool isPlaying = false;
    double time = 0;
    std::map<std::string, Ref<SceneObject>, std::less<>> bound;

    FIELDS(TimelinePlayer, timeline, loop)
};

}
