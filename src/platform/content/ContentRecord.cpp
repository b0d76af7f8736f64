#include "platform/content/ContentRecord.h"

#include "platform/content/LineReader.h"

namespace platform {

void ReadRecord(std::filesystem::path const& path, FieldList fields, void* record)
{
    auto file = ContentFile::Open(path, "its settings are the usual ones");
    if (!file)
        return;
    for (auto const& line : file->Lines())
        LineReader(*file, line).AllMembers(fields, record);
}

}
