// Settings in a text file: a record with FIELDS that derives from this one is read by its path, and fields that hold
// one, as std::shared_ptr<Record const>, name its file.
#pragma once

#include "platform/content/ContentFile.h"
#include "platform/Fields.h"

namespace platform {

/// Members that the file doesn't name, or all if there is none, stay as they are.
void ReadRecord(std::filesystem::path const& file, FieldList fields, void* record);
void ReadRecord(ContentFile const& file, FieldList fields, void* record);

template <class T>
struct ContentRecord
{
    static std::shared_ptr<T const> Load(std::filesystem::path const& file)
    {
        auto record = std::make_shared<T>();
        ReadRecord(file, T::Fields(), record.get());
        return record;
    }
};

}
