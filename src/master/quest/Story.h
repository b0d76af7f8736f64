// The stories that play in quests, events and the tutorial.
#pragma once

#include "master/Table.h"
#include "platform/Enum.h"

namespace ziz {

ENUM(StoryQuestKind, MainQuest, EventQuest, Tutorial)

}

namespace ziz::Master {

struct StoryDescriptionRecord
{
    int id = 0;
    std::string name;
    std::string numberText;
    std::string overview;

    FIELDS(StoryDescriptionRecord, id, name, numberText, overview)
};

class StoryDescriptionMaster : public Table<StoryDescriptionMaster, int, StoryDescriptionRecord>
{
public:
    static constexpr std::string_view FileName = "StoryDescriptionData";

    /// 0 names no description, whatever the table has.
    static Record const* GetById(int id) { return id == 0 ? nullptr : GetRecord(id); }
};

struct StoryRecord
{
    int id = 0;
    int parentId = 0;  ///< the story below which lists show this one
    std::string name;
    std::string label;  ///< of the scenario
    bool isMiniAdv = false;
    std::string labelSummary;
    int descriptionId = 0;
    StoryQuestKind questKind{};
    int questId = 0;  ///< a stage of the main quest, or an event
    int eventId = 0;
    std::string thumbnail;
    int bgmId = 0;

    StoryDescriptionRecord const& Description() const { return OrDefault(StoryDescriptionMaster::GetById(descriptionId)); }

    FIELDS(StoryRecord, id, parentId, name, label, isMiniAdv, labelSummary, descriptionId, questKind, questId, eventId,
           thumbnail, bgmId)
};

class StoryMaster : public Table<StoryMaster, int, StoryRecord>
{
public:
    static constexpr std::string_view FileName = "StoryData";
};

/// An event that has stories. The id is the event's.
struct StoryEventRecord
{
    int id = 0;
    std::string name;
    std::string banner;
    std::string description;

    FIELDS(StoryEventRecord, id, name, banner, description)
};

class StoryEventMaster : public Table<StoryEventMaster, int, StoryEventRecord>
{
public:
    static constexpr std::string_view FileName = "StoryEventData";
};

}
