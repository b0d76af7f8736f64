// Small values that outlive the program and that nobody can read or edit: SecurePrefs::Get("volume", 0.5f).
#pragma once

#include "platform/MessagePack.h"
#include "utility/Cipher.h"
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

    static bool HasKey(std::string_view keyName) { return Instance().values.contains(Instance().FullName(keyName)); }
    static void DeleteKey(std::string_view keyName);
    static void DeleteAll();

    /// Stands before every name from now on, so that two can have values of the same name.
    static void SetKeyPrefix(std::string prefix) { Instance().keyPrefix = std::move(prefix); }
    /// In place of this installation's own, once before the first value is asked for. Later it enciphers all values anew.
    static void SetCryptoKey(AesCryptoKey wanted);

private:
    void OnCreate() override;

    bool Read(std::string_view keyName, Type const& type, void* value) const;
    void Write(std::string_view keyName, Bytes value);
    void Save() const;
    std::string FullName(std::string_view keyName) const;
    static AesCryptoKey Key();

    std::map<std::string, Bytes, std::less<>> values;
    std::string keyPrefix;
    inline static std::optional<AesCryptoKey> key;  ///< none: this installation's
};

}

namespace ziz { using Modules::SecurePrefs; }
