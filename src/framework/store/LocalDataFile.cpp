#include "framework/store/LocalDataFile.h"

#include "platform/Log.h"
#include "utility/Hash.h"
#include "utility/MessagePackFileUtility.h"

namespace fs = std::filesystem;

namespace Modules::LocalDataFile {

std::string HideName(std::string_view name, AesCryptoKey const& key)
{
    return Sha256(AESExtension::EncryptText(name, key));
}

bool Read(Path const& path, Type const& type, void* record, AesCryptoKey const& key)
{
    try
    {
        auto file = ReadFileIfExists(path);
        if (!file || file->empty())
            return false;
        MessagePackFileUtility::Unpack(*file, type, record, &key);
        return true;
    }
    catch (std::exception const& error)
    {
        LogError("LocalData load failed.\nFilePath:{}\n{}", path.native(), error.what());
        std::error_code ignored;
        fs::rename(path, path.native() + ".damaged", ignored);
        return false;
    }
}

void Write(Path const& path, Type const& type, void const* record, AesCryptoKey const& key)
{
    try
    {
        ReplaceFileKeepingCopy(path, MessagePackFileUtility::Pack(type, record, &key));
    }
    catch (std::exception const& error)
    {
        throw std::runtime_error(fmt::format("LocalData save failed.\nFilePath:{}\n{}", path.native(), error.what()));
    }
}

void Delete(Path const& path)
{
    fs::remove(PreviousCopy(path));
    fs::remove(path);
}

}
