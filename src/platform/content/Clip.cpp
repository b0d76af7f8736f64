#include "platform/content/Clip.h"

#include "platform/Number.h"
#include "platform/content/LineReader.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/model/Pose.h"

namespace platform {

namespace {

/// "0.5:" before what is to be then.
float ReadTime(LineReader& line)
{
    float time = 0;
    auto word = line.Word("a time");
    if (!word.ends_with(':') || !StoreNumber(word.substr(0, word.size() - 1), TypeOf<float>, &time).empty())
        line.Fail("a time such as \"0.5:\"");
    return time;
}

}

glm::vec4 Track::At(float time) const
{
    auto next = std::ranges::upper_bound(keys, time, {}, &Keyframe::time);
    if (next == keys.begin())
        return next->value;
    if (next == keys.end())
        return keys.back().value;
    auto const& last = next[-1];
    return glm::mix(last.value, next->value, Eased(next->ease, (time - last.time) / (next->time - last.time)));
}

float AnimationEvent::Number() const
{
    float number = 0;
    StoreNumber(text, TypeOf<float>, &number);
    return number;
}

bool Clip::Read(LineReader& line)
{
    auto subject = line.Word("a name");
    if (subject == "at")
    {
        auto& event = events.emplace_back();
        line.Value(TypeOf<float>, &event.time);
        event.name = line.Word("the name of an event");
        if (line.HasWord())
            event.text = line.Word("a text");
        return true;
    }

    auto dot = subject.rfind('.');
    if (dot == subject.npos)
        return line.Return(), false;
    auto const* property = FindAnimatedProperty(subject.substr(dot + 1));
    if (!property)
        line.Fail("an object and a property, such as \"panel/title.alpha\",");
    Track track{subject.substr(0, dot), property, {}};
    do
    {
        auto& key = track.keys.emplace_back(Keyframe{ReadTime(line), glm::vec4(property->rest)});
        line.Value(*property->type, &key.value);
        if (line.HasWord())
            line.Value(TypeOf<Ease>, &key.ease);
    } while (line.Take(','));
    tracks.push_back(std::move(track));
    return true;
}

void Clip::TakeFrom(Clip const& other)
{
    length = length > 0 ? length : other.length;
    stride = stride > 0 ? stride : other.stride;
    auto const pace = other.length > 0 ? length / other.length : 1;
    if (events.empty())
        for (auto event : other.events)
        {
            event.time *= pace;
            events.push_back(event);
        }
    for (auto track : other.tracks)
    {
        if (std::ranges::any_of(tracks, [&](auto const& own) { return own.path == track.path && own.property == track.property; }))
            continue;
        for (auto& key : track.keys)
            key.time *= pace;
        tracks.push_back(std::move(track));
    }
}

void Clip::Finish()
{
    std::ranges::stable_sort(events, {}, &AnimationEvent::time);
    for (auto& track : tracks)
        std::ranges::stable_sort(track.keys, {}, &Keyframe::time);

    if (length == 0)
    {
        for (auto const& track : tracks)
            length = std::max(length, track.keys.back().time);
        if (!events.empty())
            length = std::max(length, events.back().time);
    }
    // What happens at the very end of a loop belongs to the round that ends.
    for (auto& event : events)
        event.time = std::min(event.time, std::nextafter(length, 0.f));
}

void Clip::SendEvents(double from, double to, bool loops, Send const& send) const
{
    if (events.empty())
        return;
    auto sendBetween = [&](double first, double last) {
        return std::ranges::all_of(events, [&](auto const& event) {
            return event.time < first || event.time >= last || send(event);
        });
    };
    if (!loops || length <= 0)
        return void(sendBetween(from, to));

    auto start = std::fmod(from, double(length));
    auto end = start + std::min(to - from, double(length));
    if (sendBetween(start, end) && end > length)
        sendBetween(0, std::min(end - length, start));
}

ClipPlayer::ClipPlayer(Clip const& clip, SceneObject& root, std::string_view name)
{
    model = root.Get<ModelInstance>();
    if (model && model->GetModel())
        pose = std::make_shared<PoseClip>(clip, *model->GetModel());
    for (auto const& track : clip.tracks)
    {
        if (pose && PoseClip::Takes(track, *model->GetModel()))
            continue;
        auto* target = track.path.empty() || track.path == "." ? &root : root.Find(track.path);
        if (target)
            targets.emplace_back(&track, target);
        else
            WarnOnce(fmt::format("{} animates \"{}\", which is not below {}", name, track.path, root.name));
    }
}

void ClipPlayer::Show(float time) const
{
    if (pose && model && !pose->IsEmpty())
        model->Show(pose, time);
    for (auto const& [track, target] : targets)
        if (target)
            track->property->set(*target, track->At(time));
}

}
