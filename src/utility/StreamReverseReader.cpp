#include "utility/StreamReverseReader.h"

namespace Extensions {

StreamReverseReader::StreamReverseReader(std::filesystem::path const& path, std::string lineEnd)
    : file(path, std::ios::binary), lineEnd(std::move(lineEnd)), position(file.seekg(0, std::ios::end).tellg()), isAtEnd(position == 0)
{
    if (position < 0)
        throw std::runtime_error(fmt::format("can't read {}", path.string()));
}

std::optional<std::string> StreamReverseReader::ReadLine()
{
    if (isAtEnd)
        return {};

    size_t end;
    while ((end = pending.rfind(lineEnd)) == pending.npos && position > 0)
        ReadChunk();

    isAtEnd = end == pending.npos;
    if (isAtEnd)
        return std::move(pending);

    auto line = pending.substr(end + lineEnd.size());
    pending.resize(end);
    return line;
}

void StreamReverseReader::ReadChunk()
{
    std::string chunk(size_t(std::min<int64_t>(position, 65536)), '\0');
    position -= int64_t(chunk.size());
    file.seekg(position);
    if (!file.read(chunk.data(), int64_t(chunk.size())))
        throw std::runtime_error("the file changed while it was read");
    pending = chunk + pending;
}

}
