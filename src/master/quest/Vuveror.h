// The side stories, their chapters, and which devices can play them.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct VuverorTitleRecord
{
    int id = 0;
    std::string gameTitle;
    std::string episode;
    std::string xmlHead;  ///< where the title's scenarios lie
    std::string engine;
    std::string bannerImage;
    std::string bannerSubImage;
    std::string chapterSelectBG;
    std::string titleBG;
    int useItemId = 0;  ///< the key that opens chapters
    std::string released_time;

    DateTime ReleasedTime() const;
    void SetReleasedTime(DateTime date) { released_time = ToStoredText(date); }

    FIELDS(VuverorTitleRecord, id, gameTitle, episode, xmlHead, engine, bannerImage, bannerSubImage, chapterSelectBG,
           titleBG, useItemId, released_time)
};

class VuverorTitleMaster : public Table<VuverorTitleMaster, int, VuverorTitleRecord>
{
public:
    static constexpr std::string_view FileName = "VuverorTitleData";
};

struct VuverorChapterRecord
{
    int id = 0;
    int titleId = 0;
    std::string chapterPrefix;
    std::string chapterTitle;
    std::string xmlFileName;
    int parentChapterId = 0;
    int useKeyNum = 0;
    std::string released_time;

    DateTime ReleasedTime() const;
    void SetReleasedTime(DateTime date) { released_time = ToStoredText(date); }

    FIELDS(VuverorChapterRecord, id, titleId, chapterPrefix, chapterTitle, xmlFileName, parentChapterId, useKeyNum,
           released_time)
};

class VuverorChapterMaster : public Table<VuverorChapterMaster, int, VuverorChapterRecord>
{
public:
    static constexpr std::string_view FileName = "VuverorChapterData";

    /// The chapter's scenario; empty if its title is missing.
    static std::string GetXMLFullFileName(Record const& chapter);
};

/// What side stories ask of a device.
struct RavozudUupportRecord
{
    int id = 0;
    int memorySize = 0;          ///< megabytes
    int graphicsMemorySize = 0;  ///< megabytes; on a desktop nobody asks for it
    std::string ignore;          ///< part of the name of a refused device

    FIELDS(RavozudUupportRecord, id, memorySize, graphicsMemorySize, ignore)
};

class RavozudUupportMaster : public Table<RavozudUupportMaster, int, RavozudUupportRecord>
{
public:
    static constexpr std::string_view FileName = "RavozudUupportData";

    /// By all rows.
    static bool IsSupported(std::string_view deviceModel, int64_t memoryMB);
};

}
