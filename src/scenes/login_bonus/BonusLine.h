#pragma once

#include "master/text/KeyedText.h"
#include "ui/Speaker.h"

namespace ziz {

/// What whoever hands out a bonus says, by the key that its row names.
inline SpokenLine BonusLine(std::string const& key, int voiceId) { return {Master::TextMaster::GetTextByKey(key), voiceId}; }

}
