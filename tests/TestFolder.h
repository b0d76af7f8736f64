// A folder of its own for a test, empty at first and gone at the end.
#pragma once

#include "Common.h"

#include <gtest/gtest.h>

namespace platform {

class TestFolder : public std::filesystem::path
{
public:
    TestFolder() : path(Make()) {}
    TestFolder(TestFolder const&) = delete;
    ~TestFolder()
    {
        std::error_code ignored;
        remove_all(*this, ignored);
    }

    friend std::string operator+(TestFolder const& folder, std::string_view more) { return folder.native() + std::string(more); }

private:
    static path Make()
    {
        auto pattern = testing::TempDir() + "test-XXXXXX";
        if (!mkdtemp(pattern.data()))
            throw std::runtime_error("no folder can be made like " + pattern);
        return pattern;
    }
};

}
