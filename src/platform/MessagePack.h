// MessagePack by field lists: how master files and local records are kept.
#pragma once

#include "platform/Fields.h"
#include "platform/MessagePackReader.h"

namespace platform {

/// What a member gets whose key is not in the data.
enum class MissingKeys { Zero, KeepValue };

/// Appends one value. Every member of a record is written, in the order of its field list.
void WriteMessagePack(Type const& type, void const* value, Bytes& to);

/// Reads exactly one value and gives the number of bytes it took. Keys come in any order; unknown ones are skipped.
size_t ReadMessagePack(Type const& type, void* value, ByteView from, MissingKeys missing = MissingKeys::Zero);

template <class T>
Bytes ToMessagePack(T const& value)
{
    Bytes bytes;
    WriteMessagePack(TypeOf<T>, &value, bytes);
    return bytes;
}

template <class T>
T FromMessagePack(ByteView bytes, MissingKeys missing = MissingKeys::Zero)
{
    T value{};
    ReadMessagePack(TypeOf<T>, &value, bytes, missing);
    return value;
}

/// The compressed form in which MessagePack data is stored.
Bytes CompressMessagePack(ByteView plain);
/// The same in one block, as web requests carry it. What is short stays plain.
Bytes CompressMessagePackWhole(ByteView plain);
/// Takes either compressed form; plain data is returned as it is.
Bytes DecompressMessagePack(ByteView data);

}
