// Texts are UTF-8. Lengths and places in them are counted as the game counts them: in UTF-16 units,
// one for most characters and two for those such as emoji.
#pragma once

#include "Common.h"

namespace Extensions {

size_t Utf16Length(std::string_view text);

/// The byte at which a unit begins; the end for one beyond it. No character is split.
size_t ByteOfUtf16(std::string_view text, size_t unit);

/// What `text` has of these units. Never fails.
std::string SafeSubstring(std::string_view text, int startIndex, int length = std::numeric_limits<int>::max());

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Replace(std::string_view text, std::string_view from, std::string_view to);

/// In every script, not only Latin.
std::string ToLower(std::string_view text);

/// Turns CR LF and lone CR into `newLine`.
std::string FixLineEnd(std::string_view text, std::string_view newLine = "\n");

/// Whether the text has all keywords, in any letter case. An empty text matches nothing.
bool IsMatch(std::string_view text, std::vector<std::string> const& keywords);

/// Without its markup: "<b>bold</b> text" becomes "bold text". A tag ends on the line where it begins.
std::string RemoveTag(std::string_view text);

/// Makes a text that a regular expression matches literally, and the reverse.
std::string Escape(std::string_view text);
std::string Unescape(std::string_view text);

/// "file2" before "file10": runs of digits count as numbers, letter case and blanks don't count.
/// A text with a number after it comes first: "a1" before "a".
class NaturalComparer
{
public:
    bool operator()(std::string_view left, std::string_view right) const { return KeyOf(left) < KeyOf(right); }

private:
    std::string const& KeyOf(std::string_view text) const;

    /// Each text is taken apart once, however often it is compared. Copies, as sorting makes them, share these.
    std::shared_ptr<std::map<std::string, std::string, std::less<>>> keys = std::make_shared<std::map<std::string, std::string, std::less<>>>();
};

/// Cuts a long log into numbered blocks of lines, the first of which begins with the title.
std::vector<std::string> ChunkLog(std::string_view logs, std::string_view title, int maxLine = 35);

}
