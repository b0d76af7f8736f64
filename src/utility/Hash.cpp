#include "utility/Hash.h"

#include <openssl/evp.h>
#include <zlib.h>

namespace Extensions {

namespace {

std::string Digest(ByteView bytes, EVP_MD const* kind)
{
    std::array<uint8_t, EVP_MAX_MD_SIZE> digest;
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, kind, nullptr))
        throw std::runtime_error("cannot compute a digest");
    return ToHex({digest.data(), size});
}

}

std::string ToHex(ByteView bytes)
{
    return fmt::format("{:02x}", fmt::join(bytes, ""));
}

std::string Sha256(ByteView bytes)
{
    return Digest(bytes, EVP_sha256());
}

std::string Sha1(ByteView bytes)
{
    return Digest(bytes, EVP_sha1());
}

std::string Md5(ByteView bytes)
{
    return Digest(bytes, EVP_md5());
}

std::string Crc32(ByteView bytes)
{
    return fmt::format("{:08x}", crc32_z(0, bytes.data(), bytes.size()));
}

std::string ToHexCode(std::string_view text)
{
    auto const digits = Crc32(text);
    return fmt::format("0x{:02}{:02}{:02}", digits[0] % 100, digits[1] % 100, digits[2] % 100);
}

}
