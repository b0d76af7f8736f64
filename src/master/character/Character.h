// The pilots: one row for each limit-break stage of each.
#pragma once

#include "master/Enums.h"
#include "master/character/CharacterGrowth.h"
#include "master/character/CharacterNames.h"
#include "master/character/CharacterSpeech.h"
#include "master/character/Nationality.h"

namespace ziz::Master {

/// Each pair Min and Max is the value at level 1 and at `levelMax`.
struct CharacterRecord : Nationalities
{
    int id = 0;
    int characterId = 0;
    int nameId = 0;
    int dictionaryNumber = 0;  ///< 0: not in the encyclopedia
    DateTime dictionaryStartDate;
    int speechTableId = 0;
    Rarity rarity{};
    int levelMax = 0;
    int exceedLimitStage = 0;
    int expId = 0;
    Gender gender{};
    int promotionPatternId = 0;
    int fightMin = 0, fightMax = 0;
    int shootMin = 0, shootMax = 0;
    int hitMin = 0, hitMax = 0;
    int avoidMin = 0, avoidMax = 0;
    int hpMin = 0, hpMax = 0;
    int criticalMin = 0, criticalMax = 0;
    int criticalDamageMin = 0, criticalDamageMax = 0;
    int abnormalStatusMin = 0, abnormalStatusMax = 0;
    AttributeType attribute{};
    int attributeCoef = 0;  ///< percent
    int characterSkillId = 0;
    int passiveSkillId = 0;
    int exPassiveSkillId = 0;
    int exceedLimitCharacterId = 0;
    int exceedLimitMaterialId = 0;
    int promotionTreeId = 0;
    int skinSetId = 0;
    int illustSetId = 0;
    int profileId = 0;
    int storyId = 0;
    int gachaItemId = 0;
    int gachaItemAmount = 0;
    int favoritePointTableId = 0;
    int favoriteLevelMax = 0;
    int retainSkillId1 = 0, retainSkillId2 = 0;
    std::string albumId;
    int albumType = 0;

    /// How a new row begins. One that is read has 0 where it tells nothing.
    static CharacterRecord New();

    /// "名前[12]" in a row without a name.
    std::string Name() const;
    std::string AlbumName() const;

    std::string const& Description() const { return Names().description; }
    std::string const& Birthday() const { return Names().birthDay; }
    std::string const& Sex() const { return Names().sex; }
    std::string const& Favorite() const { return Names().favorite; }
    std::string const& PersonalHistory() const { return Names().personalHistory; }
    std::string const& PersonalHistoryFiveStar() const { return Names().personalHistoryFiveStar; }
    std::string const& ActorName() const { return Names().actorName; }

    /// Whether the birthday is disclosed.
    bool IsValideBirthday() const;

    /// Null if there are none.
    CharacterIllustSetRecord const* illustSet() const { return CharacterIllustSetMaster::GetById(illustSetId); }

    CharacterSpeechRecord const& speechData() const { return OrDefault(CharacterSpeechMaster::GetById(speechTableId)); }
    std::string const& Message() const { return speechData().Coming(); }
    std::array<std::string, 3> Speeches() const { return speechData().CaraTap(); }
    std::array<std::string, 4> ExceedLimit() const { return speechData().ExceedLimit(); }

    /// The texts with a voice, by their priority.
    TextMaster::Rows VoiceList() const;
    TextMaster::Rows MonologList() const;

    int stamina() const;

    CharacterPromotionParamRecord const& promotionParam() const;

    /// A value at a level, rounded down. Levels beyond `levelMax` go on along the curve; 0 where it is not defined.
    int PromoteLevel(int level, int min, int max) const;

    /// All but `abnormalStastus`.
    CharacterParameter CalcBaseParameter(int level) const;

    FIELDS(CharacterRecord, id, characterId, nameId, dictionaryNumber, dictionaryStartDate, speechTableId, rarity,
           levelMax, exceedLimitStage, expId, nationality1, nationality2, nationality3, nationality4, gender,
           promotionPatternId, fightMin, fightMax, shootMin, shootMax, hitMin, hitMax, avoidMin, avoidMax, hpMin, hpMax,
           criticalMin, criticalMax, criticalDamageMin, criticalDamageMax, abnormalStatusMin, abnormalStatusMax,
           attribute, attributeCoef, characterSkillId, passiveSkillId, exPassiveSkillId, exceedLimitCharacterId,
           exceedLimitMaterialId, promotionTreeId, skinSetId, illustSetId, profileId, storyId, gachaItemId,
           gachaItemAmount, favoritePointTableId, favoriteLevelMax, retainSkillId1, retainSkillId2, albumId, albumType)

private:
    CharacterNameRecord const* FindNames() const;
    CharacterNameRecord const& Names() const { return OrDefault(FindNames()); }
};

class CharacterMaster : public Table<CharacterMaster, int, CharacterRecord>
{
public:
    static constexpr std::string_view FileName = "CharacterData";

    static Record const* GetByRecordKey(int id) { return GetRecord(id); }

    /// By the pilot's number, not the row's. No other stage stands in for a missing one.
    static Record const* GetById(int characterId, int exceedLimitStage);
    static Rows GetByCharacterId(int characterId) { return Where(&Record::characterId, characterId); }
};

}
