// The encyclopedia: all that there is of one kind, and what of it the player has had.
#pragma once

#include "data/user/SocialRecords.h"
#include "master/LimitStages.h"
#include "platform/Enum.h"

namespace data::rt {

/// Whether a row of a pilot or ZUR stands for him in the encyclopedia. Whatever has rows for its stages is shown by its last one.
template <class Row>
bool IsInDictionary(Row const& row, DateTime now)
{
    return row.dictionaryNumber != 0 && row.exceedLimitStage == Master::LastLimitStage && row.dictionaryStartDate <= now;
}

ENUM(Catalogue, Characters, Zurs, Weapons, ExtendedWeapons)

struct DictionaryElement
{
    int masterId = 0;      ///< of the pilot or machine, not of a row for one stage
    int number = 0;
    std::string name;
    std::shared_ptr<UserDictionary const> acquired;  ///< null if the player has never had it
};

class Dictionary
{
public:
    /// As the player's records are now.
    explicit Dictionary(Catalogue catalogue);

    std::vector<DictionaryElement> elements;

    /// Whether something came since the player last looked.
    bool IsUpdate() const;
    void ClearUpdate() const;

private:
    std::string Hash() const;

    Catalogue catalogue;
};

}
