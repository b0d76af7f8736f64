#include "framework/KeyFileManager.h"

#include "utility/Compression.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Hash.h"
#include "utility/PathUtility.h"
#include "utility/Text.h"

namespace Modules::Crypto::KeyFileManager {

namespace {

constexpr std::string_view Folder = "files";
constexpr std::string_view Separator = ":*";

Bytes ReverseComplement(ByteView bytes)
{
    Bytes turned(bytes.rbegin(), bytes.rend());
    for (auto& byte : turned)
        byte = ~byte;
    return turned;
}

AesCryptoKey Decode(ByteView file)
{
    auto text = ReverseComplement(GZip::Decompress(file));
    auto fields = Split(AsText(text), Separator);
    fields.resize(3);
    if (std::ranges::any_of(fields, &std::string::empty))
        throw std::runtime_error("a field is missing");

    AesCryptoKey passwordKey(fields[2]);
    return {AESExtension::DecryptText(fields[0], passwordKey), AESExtension::DecryptText(fields[1], passwordKey)};
}

}

std::string GetLoadPath(KeyType type)
{
    return PathUtility::Combine(Folder, Sha256(ToString(type)));
}

std::optional<AesCryptoKey> Get(KeyType type)
{
    auto path = PathUtility::Combine(EnginePathUtility::StreamingAssetsPath(), GetLoadPath(type));
    auto file = ReadFileIfExists(path);
    if (!file || file->empty())
        return std::nullopt;

    try
    {
        return Decode(*file);
    }
    catch (std::exception const& error)
    {
        throw std::runtime_error(fmt::format("the key file \"{}\" is damaged: {}", path, error.what()));
    }
}

void Create(std::string const& filePath, std::string_view key, std::string_view iv)
{
    auto password = ToHex(RandomBytes(16));
    AesCryptoKey passwordKey(password);
    auto text = fmt::format("{1}{0}{2}{0}{3}", Separator, AESExtension::EncryptText(key, passwordKey),
                            AESExtension::EncryptText(iv, passwordKey), password);
    ReplaceFile(filePath, GZip::Compress(ReverseComplement(text)));
}

void CreateMissing(std::string const& assetsFolder)
{
    for (auto const& type : NamesOf(KeyType()))
    {
        auto path = PathUtility::Combine(assetsFolder, GetLoadPath(type.value));
        if (!std::filesystem::exists(path))
            Create(path, ToHex(RandomBytes(16)), ToHex(RandomBytes(8)));
    }
}

}
