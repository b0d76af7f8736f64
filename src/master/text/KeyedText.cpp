#include "master/text/KeyedText.h"

#include "platform/Log.h"

namespace ziz::Master {

std::string const& TextMaster::GetTextByKey(std::string_view key)
{
    auto const& records = Instance().recordByTextKey;
    auto found = records.find(key);
    return OrDefault(found == records.end() ? nullptr : found->second).text;
}

void TextMaster::OnSetup()
{
    recordByTextKey.clear();
    for (auto const* record : GetAllRecords())
        if (!record->key.empty() && !recordByTextKey.emplace(record->key, record).second)
            LogError("TextData: row {} has the key \"{}\" of an earlier row, which is kept.", record->id, record->key);
}

}
