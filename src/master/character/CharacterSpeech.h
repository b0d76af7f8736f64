// What pilots say.
#pragma once

#include "master/text/KeyedText.h"

namespace ziz::Master {

/// The keys of one pilot's lines. The times of day are those of a tap on the home screen: morning from 6:00, afternoon
/// from 12:00, night from 18:00, midnight from 0:00. Seasons are 1 January, 14 February, 14 March, 7 July, 31 October,
/// the evening of 24 December, and 25 December.
struct CharacterSpeechRecord
{
    int id = 0;
    std::string message;
    std::string caraTap1, caraTap2, caraTap3;
    std::string coming;  ///< into the gacha's performance
    std::string battleStart;
    std::string attack1, attack2;
    std::string skill;
    std::string win;
    std::string loose;
    std::string unableFight;
    std::string organize;
    std::string exceedLimit1, exceedLimit2, exceedLimit3, exceedLimit4;
    std::string caraTapMorning1, caraTapMorning2, caraTapMorning3;
    std::string caraTapAfternoon1, caraTapAfternoon2, caraTapAfternoon3;
    std::string caraTapNight1, caraTapNight2, caraTapNight3;
    std::string caraTapMidnight1, caraTapMidnight2, caraTapMidnight3;
    std::string caraTapSeason1, caraTapSeason2, caraTapSeason3, caraTapSeason4, caraTapSeason5, caraTapSeason6, caraTapSeason7;
    std::string caraTapBirthday;

    static std::string const& TEXT(std::string_view key) { return TextMaster::GetTextByKey(key); }

    std::string const& Coming() const { return TEXT(coming); }
    std::string const& BattleStart() const { return TEXT(battleStart); }
    std::string const& Skill() const { return TEXT(skill); }
    std::string const& Win() const { return TEXT(win); }
    std::string const& Loose() const { return TEXT(loose); }
    std::string const& UnableFight() const { return TEXT(unableFight); }
    std::string const& Organize() const { return TEXT(organize); }
    std::array<std::string, 2> Attack() const { return {TEXT(attack1), TEXT(attack2)}; }
    std::array<std::string, 3> CaraTap() const { return {TEXT(caraTap1), TEXT(caraTap2), TEXT(caraTap3)}; }

    /// For the limit-break stages 2 to 5.
    std::array<std::string, 4> ExceedLimit() const
    {
        return {TEXT(exceedLimit1), TEXT(exceedLimit2), TEXT(exceedLimit3), TEXT(exceedLimit4)};
    }

    FIELDS(CharacterSpeechRecord, id, message, caraTap1, caraTap2, caraTap3, coming, battleStart, attack1, attack2, skill,
           win, loose, unableFight, organize, exceedLimit1, exceedLimit2, exceedLimit3, exceedLimit4, caraTapMorning1,
           caraTapMorning2, caraTapMorning3, caraTapAfternoon1, caraTapAfternoon2, caraTapAfternoon3, caraTapNight1,
           caraTapNight2, caraTapNight3, caraTapMidnight1, caraTapMidnight2, caraTapMidnight3, caraTapSeason1,
           caraTapSeason2, caraTapSeason3, caraTapSeason4, caraTapSeason5, caraTapSeason6, caraTapSeason7,
           caraTapBirthday)
};

class CharacterSpeechMaster : public Table<CharacterSpeechMaster, int, CharacterSpeechRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterSpeechData";
};

}
