// What the game shows to draw attention: banners, announcements, tips.
#pragma once

#include "master/Period.h"
#include "master/Table.h"
#include "platform/Enum.h"

namespace ziz {

ENUM(HomeBannerActionType, None, Scene, WebView)

/// Where a tip is shown: all but the last on the loading screen, only SpriteAndText there with its text.
ENUM(TipsType, None, SpriteAndText, SpriteOnly, StageSelectOnly)

}

namespace ziz::Master {

/// A banner of the home screen.
struct HomeBannerRecord
{
    int id = 0;
    int order = 0;
    std::string resourcePath;
    HomeBannerActionType actionType{};
    std::string actionParam;  ///< an address, or a scene with its parameters: "Event,12,List"
    DateTime startAt;
    DateTime endAt;

    bool IsActive(DateTime now) const { return startAt <= now && now < endAt && !resourcePath.empty(); }

    FIELDS(HomeBannerRecord, id, order, resourcePath, actionType, actionParam, startAt, endAt)
};

class HomeBannerMaster : public Table<HomeBannerMaster, int, HomeBannerRecord>
{
public:
    static constexpr std::string_view FileName = "HomeBannerData";
};

/// An announcement after the start.
struct AdvertiseRecord : Period
{
    int id = 0;
    std::string image;
    int priority = 0;  ///< the lowest first

    FIELDS(AdvertiseRecord, id, startDate, endDate, image, priority)
};

class AdvertiseMaster : public Table<AdvertiseMaster, int, AdvertiseRecord>
{
public:
    static constexpr std::string_view FileName = "AdvertiseData";
};

struct TipsRecord
{
    int id = 0;
    bool enable = false;
    TipsType type{};
    std::string spriteName;
    std::string text;
    int weight = 0;

    FIELDS(TipsRecord, id, enable, type, spriteName, text, weight)
};

class TipsMaster : public Table<TipsMaster, int, TipsRecord>
{
public:
    static constexpr std::string_view FileName = "TipsData";
};

}
