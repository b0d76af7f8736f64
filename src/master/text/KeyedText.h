// The texts that other tables name by a key.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct TextRecord
{
    int id = 0;
    int characterId = 0;
    std::string key;
    int voiceId = 0;
    std::string soundTitle;
    std::string text;
    int priority = 0;  ///< place in the pilot's voice list; 0: a monologue, below 0: in no list

    FIELDS(TextRecord, id, characterId, key, voiceId, soundTitle, text, priority)
};

class TextMaster : public Table<TextMaster, int, TextRecord>
{
public:
    static constexpr std::string_view FileName = "TextData";

    /// Empty for an empty or unknown key.
    static std::string const& GetTextByKey(std::string_view key);
    static Rows GetByCharacterId(int characterId) { return Where(&Record::characterId, characterId); }

    void OnSetup() override;
    void Refresh() override { recordByTextKey.clear(); }

private:
    std::unordered_map<std::string_view, Record const*> recordByTextKey;
};

}
