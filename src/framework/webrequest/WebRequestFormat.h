// How a server of our own kind wants its requests: JSON or MessagePack, compressed, enciphered.
#pragma once

#include "platform/Fields.h"
#include "utility/Cipher.h"

namespace Modules::Net {

enum class DataFormat { Json, MessagePack };

/// Anything that can be written as text.
using UrlParams = std::vector<std::pair<std::string, std::string>>;

/// A value as it stands in an address.
std::string EscapeData(std::string_view text);

struct WebRequestFormat
{
    DataFormat format = DataFormat::MessagePack;
    bool compress = true;
    std::optional<AesCryptoKey> key;  ///< enciphers all that isn't switched off here
    bool encryptHeader = true, encryptUriQuery = true, encryptBody = true, decryptResponse = true;

    std::string EncodeBody(Type const& type, void const* content) const;
    /// Throws if the body is damaged or does not fit the type.
    void DecodeBody(std::string_view body, Type const& type, void* content) const;

    /// "?id%3D5&name%3Dabc": each item is escaped as a whole.
    std::string EncodeQuery(UrlParams const& params) const;
};

}
