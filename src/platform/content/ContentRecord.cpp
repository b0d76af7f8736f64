#include "platform/content/ContentRecord.h"

#include "platform/content/LineReader.h"

namespace platform {

void ReadRecord(std::filesystem::path const& path, FieldList fields, void* record)
{
    if (auto file = ContentFile::Open(path, "its settings are the usual ones"))
        ReadRecord(*file, fields, record);
}

void ReadRecord(ContentFile const& file, FieldList fields, void* record)
{
    for (auto const& line : file.Lines())
        LineReader(file, line).AllMembers(fields, record);
}

}
