#include "framework/store/SecurePrefs.h"

#include "framework/store/LocalDataFile.h"
#include "utility/EnginePathUtility.h"
#include "utility/InstallationKey.h"

namespace Modules {

namespace {

constexpr std::string_view Name = "preferences";

Path File()
{
    return Path(EnginePathUtility::ConfigPath()) / Name;
}

}

void SecurePrefs::OnCreate()
{
    auto const& type = TypeOf<decltype(values)>;
    auto const key = Key();
    if (LocalDataFile::Read(Name, File(), type, &values, key))
        LocalDataFile::RefreshCopy(File());
    else if (!LocalDataFile::Read(Name, PreviousCopy(File()), type, &values, key))
        values.clear();
}

void SecurePrefs::SetCryptoKey(AesCryptoKey wanted)
{
    key = std::move(wanted);
    if (Exists())
        Instance().Save();
}

AesCryptoKey SecurePrefs::Key() { return key ? *key : InstallationKey(); }

std::string SecurePrefs::FullName(std::string_view keyName) const
{
    return keyPrefix.empty() ? std::string(keyName) : fmt::format("{}-{}", keyPrefix, keyName);
}

void SecurePrefs::DeleteKey(std::string_view keyName)
{
    auto& prefs = Instance();
    if (prefs.values.erase(prefs.FullName(keyName)) > 0)
        prefs.Save();
}

void SecurePrefs::DeleteAll()
{
    Instance().values.clear();
    Instance().Save();
}

bool SecurePrefs::Read(std::string_view keyName, Type const& type, void* value) const
{
    auto found = values.find(FullName(keyName));
    if (found == values.end())
        return false;
    try
    {
        ReadMessagePack(type, value, found->second);
        return true;
    }
    catch (MessagePackError const&)
    {
        return false;
    }
}

void SecurePrefs::Write(std::string_view keyName, Bytes value)
{
    values.insert_or_assign(FullName(keyName), std::move(value));
    Save();
}

void SecurePrefs::Save() const
{
    LocalDataFile::Write(Name, File(), TypeOf<decltype(values)>, &values, Key());
}

}
