// JSON by field lists: what the game server speaks, settings files and dumps.
#pragma once

#include "platform/Fields.h"

namespace platform {

/// Its text names the line, the column and what was expected there.
struct JsonError : std::runtime_error
{
    using runtime_error::runtime_error;
};

enum class JsonStyle { Compact, Indented };

/// Appends one value. Enumerations are numbers, dates the text that ToStoredText gives.
void WriteJson(Type const& type, void const* value, std::string& to, JsonStyle style = JsonStyle::Compact);

/// Reads the whole text. Unknown keys are skipped; what is missing or null stays as it was.
void ReadJson(Type const& type, void* value, std::string_view text);

template <class T>
std::string ToJson(T const& value, JsonStyle style = JsonStyle::Compact)
{
    std::string text;
    WriteJson(TypeOf<T>, &value, text, style);
    return text;
}

template <class T>
T FromJson(std::string_view text)
{
    T value{};
    ReadJson(TypeOf<T>, &value, text);
    return value;
}

}
