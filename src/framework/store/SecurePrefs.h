// Small values that outlive the program and that nobody can read or edit: SecurePrefs::Get("volume", 0.5f).
#pragma once

#include "platform/MessagePack.h"
#include "utility/Singleton.h"

namespace Modules {

/// Each change is written at once.
class SecurePrefs : public Singleton<SecurePrefs>
{
public:
    /// The default for a missing value, and for one of another kind.
    template <class T>
    static T Get(std::string_view keyName, T defaultValue = {})
    {
        T value{};
        return Instance().Read(keyName, TypeOf<T>, &value) ? value : defaultValue;
    }

    template <class T>
    static void Set(std::string_view keyName, T const& value) { Instance().Write(keyName, ToMessagePack(value)); }
    static void Set(std::string_view keyName, char const* text) { Set(keyName, std::string(text)); }

    static bool HasKey(std::string_view keyName) { return Instance().values.contains(keyName); }
    static void DeleteKey(std::string_view keyName);
    static void DeleteAll();

private:
    void OnCreate() override;

    bool Read(std::string_view keyName, Type const& type, void* value) const;
    void Write(std::string_view keyName, Bytes value);
    void Save() const;

    std::map<std::string, Bytes, std::less<>> values;
};

}

namespace ziz { using Modules::SecurePrefs; }
