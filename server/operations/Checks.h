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

/// The player's record with this id. Refuses an id that none has, 0 among them.
template <class Table>
typename Table::Record& Owned(Table const& table, int64_t id)
{
    auto const record = table.getById(id);
    if (!record)
        throw Refusal(Code::Malformed, "the player has no such record");
    return *record;
}

/// Where a request may also name none, by 0.
template <class Table>
void CheckOwnedOrNone(Table const& table, int64_t id)
{
    if (id != 0)
        Owned(table, id);
}

/// The row of a master table that a request names.
template <class Master>
typename Master::Record const& Known(typename Master::Key const& id)
{
    auto const* row = Master::GetById(id);
    if (!row)
        throw Refusal(Code::Malformed, fmt::format("{} has no such row", Master::FileName));
    return *row;
}

inline void CheckTutorialStep(int step)
{
    if (step < 0 || step > ziz::TutorialStep::End)
        throw Refusal(Code::Malformed, "there is no such step of the tutorial");
}

}
