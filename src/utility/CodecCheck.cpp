#include "utility/CodecCheck.h"

#include "utility/Base64.h"
#include "utility/Cipher.h"
#include "utility/Compression.h"
#include "utility/Text.h"

namespace Extensions {

static std::string Tell(std::string_view codec, std::string_view text, ByteView between, std::string_view restored)
{
    return fmt::format("{}: 1:{} 2:{} = {} bin={}", codec, Utf16Length(text), Utf16Length(restored), text == restored ? "True" : "False", between.size());
}

std::string GZip::Test(std::string_view text)
{
    auto const packed = Compress(text);
    return Tell("GZip", text, packed, AsText(Decompress(packed)));
}

std::string Deflate::Test(std::string_view text)
{
    auto const packed = Compress(text);
    return Tell("Deflate", text, packed, AsText(Decompress(packed)));
}

std::string AES::Test(std::string_view text)
{
    constexpr std::string_view iv = "fedcba9876543210fedcba9876543210", key = "0123456789abcdef0123456789abcdef";
    auto const enciphered = EncryptString(text, iv, key);
    return Tell("AES", text, enciphered, DecryptString(enciphered, iv, key).value_or(""));
}

std::string Base64::Test(std::string_view text)
{
    auto const encoded = Encode(text);
    return Tell("BASE64", text, encoded, AsText(Decode(encoded)));
}

}
