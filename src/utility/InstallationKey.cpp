#include "utility/InstallationKey.h"

#include "platform/Log.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"
#include "utility/Hash.h"

namespace Extensions {

namespace {

constexpr size_t KeySize = 32;
constexpr size_t IvSize = 16;

/// The file ends with this, so that a damaged one is found out.
std::string CheckSum(ByteView key)
{
    return Sha256(key);
}

/// None if there is no such file or if it is damaged.
std::optional<Bytes> Read(Path const& path)
{
    auto file = ReadFileIfExists(path);
    if (!file || file->size() < KeySize + IvSize)
        return std::nullopt;
    Bytes key(file->begin(), file->begin() + KeySize + IvSize);
    auto sum = AsText(ByteView(*file).subspan(key.size()));
    return sum.empty() || sum == CheckSum(key) ? std::optional(key) : std::nullopt;
}

void Write(Path const& path, Bytes key)
{
    auto sum = CheckSum(key);
    key.insert(key.end(), sum.begin(), sum.end());
    ReplaceFile(path, key, FileAccess::Private);
}

}

AesCryptoKey InstallationKey()
{
    Path const path = EnginePathUtility::GetPrivateDataPath() + "/key", copy = path.native() + ".copy";
    auto key = Read(path);
    if (!key)
    {
        key = Read(copy);
        if (!key && exists(path))
            LogError("\"{}\" is damaged: what was stored with it is lost", path.native());
        if (!key)
            key = RandomBytes(KeySize + IvSize);
        Write(path, *key);
    }
    if (!exists(copy))
        Write(copy, *key);
    return {ByteView(*key).first(KeySize), ByteView(*key).subspan(KeySize)};
}

}
