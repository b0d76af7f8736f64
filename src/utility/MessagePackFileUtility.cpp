#include "utility/MessagePackFileUtility.h"

namespace Extensions::MessagePackFileUtility {

Bytes Pack(Type const& type, void const* value, AesCryptoKey const* key)
{
    Bytes plain;
    WriteMessagePack(type, value, plain);
    auto packed = CompressMessagePack(plain);
    return key ? AESExtension::Encrypt(packed, *key) : packed;
}

void Unpack(ByteView file, Type const& type, void* value, AesCryptoKey const* key)
{
    auto deciphered = key ? AESExtension::Decrypt(file, *key) : Bytes();
    auto plain = DecompressMessagePack(key ? deciphered : file);
    if (ReadMessagePack(type, value, plain) != plain.size())
        throw MessagePackError("the file holds more than one value");
}

}
