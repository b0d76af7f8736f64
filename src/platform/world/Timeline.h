// What happens when, read from a text file. See docs/content.md.
#pragma once

#include "platform/content/LineReader.h"

namespace platform {

/// What a line says behind its name.
class TimelineParameters
{
public:
    /// As a record with FIELDS. A wrong one is named in the log.
    template <HasFields T>
    T Parameters() const
    {
        T record;
        Read(T::Fields(), &record);
        return record;
    }

private:
    friend struct Timeline;
    void Read(FieldList fields, void* record) const;

    std::shared_ptr<ContentFile const> file;     ///< in which the line lies
    ContentLine const* line = nullptr;
};

struct TimelineEvent : TimelineParameters
{
    float time = 0;
    std::string receiver;
};

/// Something that lasts, on a track.
struct TimelineClip : TimelineParameters
{
    float start = 0;
    float end = 0;
    std::string kind;            ///< "state" and "effect" work by themselves; others are for the game
    std::string name;
};

/// For the object that is bound to its name.
struct TimelineTrack
{
    std::string name;
    std::vector<TimelineClip> clips;
};

struct Timeline
{
    float duration = 0;
    std::vector<TimelineEvent> events;           ///< by their times
    std::vector<TimelineTrack> tracks;

    /// A missing file gives one line in the log and a timeline that is over at once.
    static std::shared_ptr<Timeline const> Load(std::filesystem::path const& file);
};

}
