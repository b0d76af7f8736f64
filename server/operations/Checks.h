// What many operations ask of the texts and numbers that they are sent.
#pragma once

#include "data/system/TutorialManager.h"
#include "server/Refusal.h"
#include "utility/Text.h"

namespace server {

inline constexpr size_t maxNameLength = 10, maxMessageLength = 20, maxCommentLength = 39;

/// Lengths count as in the game: in UTF-16 units.
inline void CheckText(std::string_view text, size_t minLength, size_t maxLength)
{
    auto length = Extensions::Utf16Length(text);
    bool hasControls = std::ranges::any_of(text, [](char letter) { return uint8_t(letter) < ' ' || letter == 127; });
    if (length < minLength || length > maxLength || hasControls)
        throw Refusal(Code::WrongText, fmt::format("a text of {} to {} characters is wanted", minLength, maxLength));
}

/// That the player has this record. 0 names none.
template <class Table>
void CheckOwned(Table const& table, int64_t id)
{
    if (id != 0 && !table.getById(id))
        throw Refusal(Code::Malformed, "the player has no such record");
}

inline void CheckTutorialStep(int step)
{
    if (step < 0 || step > ziz::TutorialStep::End)
        throw Refusal(Code::Malformed, "there is no such step of the tutorial");
}

}
