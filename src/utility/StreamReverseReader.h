#pragma once

#include "Common.h"

#include <fstream>

namespace Extensions {

/// Reads the lines of a text file from the last to the first.
class StreamReverseReader
{
public:
    /// Throws if the file can't be opened.
    explicit StreamReverseReader(std::filesystem::path const& path, std::string lineEnd = "\r\n");

    /// None after the first line of the file.
    std::optional<std::string> ReadLine();

private:
    void ReadChunk();

    std::ifstream file;
    std::string lineEnd;
    int64_t position;     ///< where the text lies that is still to be read: before this byte
    std::string pending;  ///< read, but not yet given as lines
    bool isAtEnd;
};

}
