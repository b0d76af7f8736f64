// Texts in the encodings that Japanese web pages come in.
#pragma once

#include "platform/Bytes.h"

namespace Extensions::Encode {

enum class Encoding { Unknown, Ascii, Utf16, Iso2022Jp, EucJp, ShiftJis, Utf8 };

/// A guess by the patterns in the bytes. Unknown for what is no text or could be several.
Encoding GetEncode(ByteView bytes);

/// As UTF-8. Bytes that are wrong in this encoding become U+FFFD. None if the encoding is unknown.
std::optional<std::string> Decode(ByteView bytes, Encoding encoding);

/// The bytes of a UTF-8 text in another encoding, where "?" stands for what that can't write. Throws if it is unknown.
std::string FromUtf8(std::string_view text, Encoding encoding);

/// Some editors begin a file with a mark that is no part of the text.
std::string_view WithoutOrderMark(std::string_view text);

/// A text from outside as UTF-8, however it is written. Nothing for what is no text.
std::string ToUtf8(ByteView bytes);

}
