#include "platform/world/TimelinePlayer.h"

#include "platform/Frame.h"
#include "platform/content/Animator.h"
#include "platform/world/Effect.h"

namespace platform {

namespace {

ListNode<TimelineChain> playing;

float EndOf(TimelineClip const& clip, Timeline const& timeline)
{
    return std::min(clip.end, timeline.duration);
}

}

/// What still flies may end by itself.
static Task<> EndEffect(Ref<Effect> effect)
{
    effect->Object().name += " (ended)";   // the next clip of its name looks for its own
    effect->Stop();
    co_await Until([&] { return !effect || !effect->IsAlive(); });
    if (effect)
        effect->Object().Destroy();
}

void TimelinePlayer::Bind(std::string_view track, SceneObject* object)
{
    bound.insert_or_assign(std::string(track), object);
}

SceneObject* TimelinePlayer::Bound(std::string_view track) const
{
    auto const found = bound.find(track);
    return found == bound.end() ? nullptr : found->second.Get();
}

void TimelinePlayer::OnEnable()
{
    static auto const steps = GetFrame().onAnimate.Subscribe([] {
        ForEachNode(playing, [](auto& node) { static_cast<TimelinePlayer&>(node).Step(GetClock().delta); });
    });
    playing.PushBack(*this);
}

void TimelinePlayer::OnDisable()
{
    ListNode<TimelineChain>::Unlink();
    Stop();
}

void TimelinePlayer::Play()
{
    if (std::exchange(isPlaying, true))
        return;
    time = 0;
    Advance(-1, 0);
}

void TimelinePlayer::Play(std::shared_ptr<Timeline const> other)
{
    Stop();
    timeline = std::move(other);
    Play();
}

void TimelinePlayer::Stop()
{
    if (!std::exchange(isPlaying, false))
        return;
    auto const now = std::exchange(time, 0);
    if (auto keep = timeline)
        for (auto const& track : keep->tracks)
            for (auto const& clip : track.clips)
                if (clip.start <= now && now < EndOf(clip, *keep))
                    End(clip, Bound(track.name));
    onStopped.Send();
}

void TimelinePlayer::Step(double seconds)
{
    if (!isPlaying)
        return;
    Keep memory(this);       // a handler may end this object
    auto const duration = timeline ? double(timeline->duration) : 0;
    auto const from = time;
    time = std::min(time + seconds, duration);
    Advance(from, time);
    if (!isPlaying || time < duration || !IsAlive())
        return;
    if (!loop || duration <= 0)
        return Stop();
    time = 0;
    Advance(-1, 0);
}

/// Everything after one time and up to another, in the order of its time.
void TimelinePlayer::Advance(double from, double to)
{
    auto const keep = timeline;
    if (!keep)
        return;
    auto const isNow = [&](double when) { return from < when && when <= to; };
    for (auto const& track : keep->tracks)
        for (auto const& clip : track.clips)
        {
            if (isNow(clip.start))
                Begin(clip, Bound(track.name), to);
            if (isNow(EndOf(clip, *keep)))
                End(clip, Bound(track.name));
        }
    for (auto const& event : keep->events)
        if (isNow(event.time) && isPlaying && timeline == keep)
            onEvent.Send(event);
}

void TimelinePlayer::Begin(TimelineClip const& clip, SceneObject* object, double now)
{
    if (object && clip.kind == "state")
        if (auto* animator = object->GetInChildren<Animator>())
        {
            animator->Play(clip.name);
            animator->Step(float(now - clip.start));
        }
    if (object && clip.kind == "effect")
    {
        auto& effect = object->AddChild(clip.name).Add<Effect>();
        effect.name = clip.name;
        effect.Play();
    }
}

void TimelinePlayer::End(TimelineClip const& clip, SceneObject* object)
{
    if (object && clip.kind == "effect")
        if (auto* child = object->Find(clip.name); child && child->Get<Effect>())
            EndEffect(child->Get<Effect>()).Forget();
}

}
