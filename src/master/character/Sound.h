// Every sound by its number, and the voices of the pilots.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct SoundRecord
{
    int id = 0;
    std::string category;
    std::string resourcePath;  ///< of the cue sheet, below "Sounds/"
    std::string cueName;
    std::string comment;
    std::string soundTitle;
    std::string soundDetail;

    FIELDS(SoundRecord, id, category, resourcePath, cueName, comment, soundTitle, soundDetail)
};

class SoundMaster : public Table<SoundMaster, int, SoundRecord>
{
public:
    static constexpr std::string_view FileName = "SoundData";
};

/// The sounds of one pilot; the id is its `characterId`. A sound that isn't there is not played.
/// The home screen's lines match those of CharacterSpeechRecord.
struct SoundVoiceRecord
{
    int id = 0;
    int title = 0;
    int home1 = 0, home2 = 0, home3 = 0;
    int homeMorning1 = 0, homeMorning2 = 0, homeMorning3 = 0;
    int homeAfternoon1 = 0, homeAfternoon2 = 0, homeAfternoon3 = 0;
    int homeNight1 = 0, homeNight2 = 0, homeNight3 = 0;
    int homeMidnight1 = 0, homeMidnight2 = 0, homeMidnight3 = 0;
    int homeSeason1 = 0, homeSeason2 = 0, homeSeason3 = 0, homeSeason4 = 0, homeSeason5 = 0, homeSeason6 = 0, homeSeason7 = 0;
    int homeBirthday = 0;
    int gacha = 0;
    int battleStart = 0;
    int battleZurSkill1 = 0, battleZurSkill2 = 0;
    int battleCharacterSkill = 0;
    int battleWin = 0;
    int battleLose = 0;
    int battleUnableFight = 0;
    int organize = 0;
    int exceedLimit1 = 0, exceedLimit2 = 0, exceedLimit3 = 0, exceedLimit4 = 0;
    int playerChange1 = 0, playerChange2 = 0, playerChange3 = 0;
    int battleDamage = 0;
    int battleKnockDown = 0;
    int battleDying = 0;

    FIELDS(SoundVoiceRecord, id, title, home1, home2, home3, homeMorning1, homeMorning2, homeMorning3, homeAfternoon1,
           homeAfternoon2, homeAfternoon3, homeNight1, homeNight2, homeNight3, homeMidnight1, homeMidnight2, homeMidnight3,
           homeSeason1, homeSeason2, homeSeason3, homeSeason4, homeSeason5, homeSeason6, homeSeason7, homeBirthday, gacha,
           battleStart, battleZurSkill1, battleZurSkill2, battleCharacterSkill, battleWin, battleLose, battleUnableFight,
           organize, exceedLimit1, exceedLimit2, exceedLimit3, exceedLimit4, playerChange1, playerChange2, playerChange3,
           battleDamage, battleKnockDown, battleDying)
};

class SoundVoiceMaster : public Table<SoundVoiceMaster, int, SoundVoiceRecord>
{
public:
    static constexpr std::string_view FileName = "SoundVoiceData";
};

}
