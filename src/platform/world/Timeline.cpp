#include "platform/world/Timeline.h"

namespace platform {

namespace {

/// "at 0.5 Attack number 1, rate 0.5": what stands behind the name belongs to the receiver.
TimelineEvent ReadEvent(LineReader& line)
{
    TimelineEvent event;
    line.Value(TypeOf<float>, &event.time);
    event.receiver = line.Word("the name of a receiver");
    return event;
}

/// "from 0.5 to 1.5 state Skill"
TimelineClip ReadClip(LineReader& line)
{
    TimelineClip clip;
    clip.end = HUGE_VALF;
    if (!line.TakeWord("from"))
        line.Fail("\"from\" and a time");
    line.Value(TypeOf<float>, &clip.start);
    if (line.TakeWord("to"))
        line.Value(TypeOf<float>, &clip.end);
    clip.kind = line.Word("the kind of a clip");
    if (line.HasWord())
        clip.name = line.Word("a name");
    return clip;
}

}

void TimelineParameters::Read(FieldList fields, void* record) const
{
    if (!line)
        return;
    file->Guard(line->number, [&] {
        LineReader reader(*file, *line);
        if (reader.TakeWord("at"))
            ReadEvent(reader);
        else
            ReadClip(reader);
        reader.AllMembers(fields, record);
    });
}

std::shared_ptr<Timeline const> Timeline::Load(std::filesystem::path const& path)
{
    auto timeline = std::make_shared<Timeline>();
    auto file = std::shared_ptr(ContentFile::Open(path, "it is over at once"));
    if (!file)
        return timeline;
    for (auto const& top : file->Lines())
        file->Guard(top.number, [&] {
            LineReader line(*file, top);
            if (line.TakeWord("duration"))
                return line.Value(TypeOf<float>, &timeline->duration);
            if (line.TakeWord("at"))
            {
                auto& event = timeline->events.emplace_back(ReadEvent(line));
                event.file = file;
                event.line = &top;
                return;
            }
            auto& track = timeline->tracks.emplace_back(TimelineTrack{.name = line.Word("the name of a track")});
            line.End();
            for (auto const& below : top.below)
                file->Guard(below.number, [&] {
                    LineReader reader(*file, below);
                    auto clip = ReadClip(reader);
                    clip.file = file;
                    clip.line = &below;
                    track.clips.push_back(std::move(clip));
                });
        });
    std::ranges::stable_sort(timeline->events, {}, &TimelineEvent::time);
    return timeline;
}

}
