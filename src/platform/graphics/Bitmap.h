// Pictures in memory, and the PNG files they come from and go to.
#pragma once

#include "platform/Bytes.h"

#include <glm/vec2.hpp>

namespace platform {

/// Rows of RGBA pixels from the top down, four bytes each, not premultiplied.
struct Bitmap
{
    glm::ivec2 size{0};
    std::vector<uint8_t> pixels;

    Bitmap() = default;
    explicit Bitmap(glm::ivec2 size) : size(size), pixels(size_t(size.x) * size.y * 4) {}

    uint8_t* At(int x, int y) { return &pixels[(size_t(y) * size.x + x) * 4]; }
    uint8_t const* At(int x, int y) const { return &pixels[(size_t(y) * size.x + x) * 4]; }
};

/// These raise an error that names the file and what is wrong with it.
Bitmap LoadPng(std::filesystem::path const& file);
Bitmap ReadPng(ByteView content, std::string_view name);
void SavePng(std::filesystem::path const& file, Bitmap const& picture);

}
