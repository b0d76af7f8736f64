// Records as whole files: compressed MessagePack, enciphered if there is a key.
#pragma once

#include "platform/MessagePack.h"
#include "utility/Cipher.h"
#include "utility/File.h"

namespace Extensions::MessagePackFileUtility {

/// What such a file holds.
Bytes Pack(Type const& type, void const* value, AesCryptoKey const* key);

/// Throws if the content is damaged or belongs to another key.
void Unpack(ByteView file, Type const& type, void* value, AesCryptoKey const* key);

template <class T>
void Write(Path const& path, T const& target, AesCryptoKey const* key = nullptr)
{
    ReplaceFile(path, Pack(TypeOf<T>, &target, key));
}

/// None if there is no such file.
template <class T>
std::optional<T> Read(Path const& path, AesCryptoKey const* key = nullptr)
{
    auto file = ReadFileIfExists(path);
    if (!file)
        return std::nullopt;
    T target{};
    Unpack(*file, TypeOf<T>, &target, key);
    return target;
}

}
