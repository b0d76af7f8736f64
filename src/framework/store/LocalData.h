// A record that the game keeps on this device, in a file of its own. Get it, change it, `Save` it:
//     auto sound = LocalDataModel::Get<LocalData::SoundData>();
#pragma once

#include "platform/Fields.h"

namespace ziz {

/// Whether a record belongs to the device or to the current account.
enum class LoadDirectoryType { BaseDirectory, UserDirectory };

class LocalDataModel;

namespace LocalData {

class ILocalData
{
public:
    virtual ~ILocalData() = default;

    /// Writes the record where it came from, whatever account is current by now. What a full disk refuses follows later.
    void Save();
    /// The same, and the copy that a damaged file gives way to knows it too.
    void SaveWithCopy();

private:
    friend ziz::LocalDataModel;

    virtual Type const& GetType() const = 0;

    /// Brings members up to date that follow from others.
    virtual void OnSave() {}

    std::string_view fileName;
    std::string path;
};

/// Self gives `static constexpr std::string_view FileName`.
template <class Self, LoadDirectoryType Place = LoadDirectoryType::UserDirectory>
class Record : public ILocalData
{
public:
    static constexpr auto Directory = Place;

private:
    Type const& GetType() const override { return TypeOf<Self>; }
};

}

}
