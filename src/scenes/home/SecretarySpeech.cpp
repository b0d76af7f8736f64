#include "scenes/home/SecretarySpeech.h"

#include "master/character/Character.h"
#include "master/character/Sound.h"
#include "utility/Random.h"

namespace ziz {

namespace {

using Speech = Master::CharacterSpeechRecord;
using Voice = Master::SoundVoiceRecord;

/// The key of a line and who speaks it.
struct Line
{
    std::string Speech::*text;
    int Voice::*voice;
};

constexpr Line general[] = {
    {&Speech::caraTap1, &Voice::home1}, {&Speech::caraTap2, &Voice::home2}, {&Speech::caraTap3, &Voice::home3}};

/// From midnight on, six hours each.
constexpr Line hours[4][3] = {
    {{&Speech::caraTapMidnight1, &Voice::homeMidnight1}, {&Speech::caraTapMidnight2, &Voice::homeMidnight2}, {&Speech::caraTapMidnight3, &Voice::homeMidnight3}},
    {{&Speech::caraTapMorning1, &Voice::homeMorning1}, {&Speech::caraTapMorning2, &Voice::homeMorning2}, {&Speech::caraTapMorning3, &Voice::homeMorning3}},
    {{&Speech::caraTapAfternoon1, &Voice::homeAfternoon1}, {&Speech::caraTapAfternoon2, &Voice::homeAfternoon2}, {&Speech::caraTapAfternoon3, &Voice::homeAfternoon3}},
    {{&Speech::caraTapNight1, &Voice::homeNight1}, {&Speech::caraTapNight2, &Voice::homeNight2}, {&Speech::caraTapNight3, &Voice::homeNight3}}};

constexpr Line birthday{&Speech::caraTapBirthday, &Voice::homeBirthday};

struct SpecialDay
{
    int month, day, fromHour;
    Line line;
};

constexpr SpecialDay specialDays[] = {
    {1, 1, 0, {&Speech::caraTapSeason1, &Voice::homeSeason1}},    {2, 14, 0, {&Speech::caraTapSeason2, &Voice::homeSeason2}},
    {3, 14, 0, {&Speech::caraTapSeason3, &Voice::homeSeason3}},   {7, 7, 0, {&Speech::caraTapSeason4, &Voice::homeSeason4}},
    {10, 31, 0, {&Speech::caraTapSeason5, &Voice::homeSeason5}},  {12, 24, 18, {&Speech::caraTapSeason6, &Voice::homeSeason6}},
    {12, 25, 0, {&Speech::caraTapSeason7, &Voice::homeSeason7}}};

SpecialDay const* FindSpecialDay(DateParts const& now)
{
    auto found = std::ranges::find_if(specialDays, [&](auto const& one) {
        return one.month == now.month && one.day == now.day && now.hour >= one.fromHour;
    });
    return found == std::end(specialDays) ? nullptr : found;
}

bool IsBirthday(Master::CharacterRecord const& pilot, DateParts const& now)
{
    auto date = pilot.IsValideBirthday() ? ParseDate(pilot.Birthday()) : std::nullopt;
    return date && date->Parts().month == now.month && date->Parts().day == now.day;
}

}

SpokenLine SecretarySpeech::Next(int characterId, DateTime now)
{
    auto const parts = now.Parts();
    auto const& pilot = Master::OrDefault(Master::CharacterMaster::GetById(characterId, 1));
    auto const* special = FindSpecialDay(parts);
    bool const isBirthday = IsBirthday(pilot, parts);

    std::vector<Line> lines(std::begin(general), std::end(general));
    lines.insert(lines.end(), std::begin(hours[parts.hour / 6]), std::end(hours[parts.hour / 6]));
    if (isBirthday)
        lines.push_back(birthday);
    if (special)
        lines.push_back(special->line);

    ++touches;
    auto chosen = SampleOne(lines);
    if (touches == 1 && isBirthday)
        chosen = birthday;
    else if (special && touches == 1 + isBirthday)
        chosen = special->line;
    return {Speech::TEXT(pilot.speechData().*chosen.text), Master::OrDefault(Master::SoundVoiceMaster::GetById(characterId)).*chosen.voice};
}

}
