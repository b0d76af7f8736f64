// What pilots are called and look like.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct CharacterNameRecord
{
    int id = 0;
    std::string fullName;
    std::string name;
    std::string message;
    std::vector<int> speechId;
    std::string description;
    std::string birthDay;  ///< a date of which only month and day count; empty or 1500-01-01: not disclosed
    std::string albumName;  ///< in the encyclopedia
    std::string sex;
    std::string favorite;
    std::string personalHistory;
    std::string personalHistoryFiveStar;  ///< shown from limit-break stage 5 on
    std::string actorName;
    std::vector<int> voiceList;

    FIELDS(CharacterNameRecord, id, fullName, name, message, speechId, description, birthDay, albumName, sex, favorite,
           personalHistory, personalHistoryFiveStar, actorName, voiceList)
};

class CharacterNameMaster : public Table<CharacterNameMaster, int, CharacterNameRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterNameData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

/// Names of pictures and models. An empty one means that there is none.
struct CharacterIllustSetRecord
{
    int id = 0;
    std::string name;
    std::string iconBattle;
    std::string iconL;
    std::string iconM;
    std::string iconS;
    std::string iconSlot;
    std::string iconSupport;
    std::string illust;
    std::string illust_s;  ///< for rarities above R
    std::string charaPrefab;
    std::string charaPrefab_s;
    std::string nameBattle;
    std::string cutscene;

    FIELDS(CharacterIllustSetRecord, id, name, iconBattle, iconL, iconM, iconS, iconSlot, iconSupport, illust, illust_s,
           charaPrefab, charaPrefab_s, nameBattle, cutscene)
};

class CharacterIllustSetMaster : public Table<CharacterIllustSetMaster, int, CharacterIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterIllustSetData";
};

}
