#include "framework/webrequest/WebRequestFormat.h"

#include "platform/Json.h"
#include "platform/MessagePack.h"
#include "utility/Compression.h"

namespace Modules::Net {

namespace {

bool IsUnreserved(char c)
{
    return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || std::string_view("-_.~").find(c) != std::string_view::npos;
}

}

std::string EscapeData(std::string_view text)
{
    std::string escaped;
    for (char c : text)
        escaped += IsUnreserved(c) ? std::string(1, c) : fmt::format("%{:02X}", uint8_t(c));
    return escaped;
}

std::string WebRequestFormat::EncodeBody(Type const& type, void const* content) const
{
    Bytes body;
    if (format == DataFormat::Json)
    {
        std::string text;
        WriteJson(type, content, text);
        body = compress ? GZip::Compress(text) : Bytes(text.begin(), text.end());
    }
    else
    {
        WriteMessagePack(type, content, body);
        if (compress)
            body = CompressMessagePackWhole(body);
    }
    return std::string(AsText(key && encryptBody ? AESExtension::Encrypt(body, *key) : body));
}

void WebRequestFormat::DecodeBody(std::string_view body, Type const& type, void* content) const
{
    ByteView received(body);
    auto deciphered = key && decryptResponse ? AESExtension::Decrypt(received, *key) : Bytes(received.begin(), received.end());
    if (format == DataFormat::MessagePack)
        ReadMessagePack(type, content, DecompressMessagePack(deciphered));
    else
        ReadJson(type, content, AsText(compress ? GZip::Decompress(deciphered) : deciphered));
}

std::string WebRequestFormat::EncodeQuery(UrlParams const& params) const
{
    std::string query;
    for (auto const& [name, value] : params)
    {
        auto item = fmt::format("{}={}", name, value);
        query += query.empty() ? '?' : '&';
        query += EscapeData(key && encryptUriQuery ? AESExtension::EncryptText(item, *key) : item);
    }
    return query;
}

}
