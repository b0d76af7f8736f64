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

bool Read(std::string_view name, Path const& path, Type const& type, void* record, AesCryptoKey const& key)
{
    try
    {
        auto file = ReadFileIfExists(path);
        if (!file)
            return false;
        MessagePackFileUtility::Unpack(*file, type, record, &key);
        return true;
    }
    catch (std::exception const& error)
    {
        LogError("LocalData load failed.\nClass:{}\nFilePath:{}\n{}", name, path.native(), error.what());
        std::error_code ignored;
        fs::rename(path, DamagedFile(path), ignored);
        return false;
    }
}

bool Write(std::string_view name, Path const& path, Type const& type, void const* record, AesCryptoKey const& key)
{
    static bool wasRefused = false;
    try
    {
        ReplaceFileKeepingCopy(path, MessagePackFileUtility::Pack(type, record, &key));
        wasRefused = false;
        return true;
    }
    catch (std::exception const& error)
    {
        LogError("LocalData save failed.\nClass:{}\nFilePath:{}\n{}", name, path.native(), error.what());
    }
    if (!std::exchange(wasRefused, true))
        OnRefused().Send();
    return false;
}

Event<>& OnRefused()
{
    static Event<> event;
    return event;
}

void RefreshCopy(Path const& path)
{
    std::error_code failed;
    auto copy = PreviousCopy(path);
    auto copied = fs::last_write_time(copy, failed);
    if (failed || copied < fs::last_write_time(path, failed))
        fs::copy_file(path, copy, fs::copy_options::overwrite_existing, failed);
}

Path DamagedFile(Path const& path)
{
    return path.native() + ".damaged";
}

void Delete(Path const& path)
{
    fs::remove(DamagedFile(path));
    fs::remove(PreviousCopy(path));
    fs::remove(path);
}

}
