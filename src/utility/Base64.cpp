#include "utility/Base64.h"

#include <openssl/evp.h>

namespace Extensions::Base64 {

namespace {

constexpr std::string_view Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr auto ValueOf = [] {
    std::array<int8_t, 256> values;
    values.fill(-1);
    for (size_t i = 0; i < Digits.size(); ++i)
        values[uint8_t(Digits[i])] = int8_t(i);
    return values;
}();

bool IsSpace(char c)
{
    return c == ' ' || c == '\t' || c == '\r' || c == '\n';
}

}

std::string Encode(ByteView bytes)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), bytes.data(), int(bytes.size()))));
    return text;
}

Bytes Decode(std::string_view text)
{
    Bytes bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t bits = 0;
    size_t digits = 0, pads = 0;
    for (char c : text)
    {
        if (IsSpace(c))
            continue;
        if (c == '=')
        {
            ++pads;
            continue;
        }

        auto value = ValueOf[uint8_t(c)];
        if (value < 0 || pads > 0)
            throw std::invalid_argument("the text is not Base64");
        bits = bits << 6 | uint32_t(value);
        if (++digits % 4 != 1)
            bytes.push_back(uint8_t(bits >> (4 - digits % 4) % 4 * 2));
    }
    if ((digits + pads) % 4 != 0 || pads > 2)
        throw std::invalid_argument("the text is not Base64");
    return bytes;
}

}
