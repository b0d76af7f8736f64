#include "platform/graphics/Bitmap.h"

#include <png.h>

namespace platform {

/// What every graphics card takes.
constexpr uint32_t LargestSide = 8192;

static std::runtime_error PngError(std::string_view name, png_image const& png)
{
    return std::runtime_error(fmt::format("{}: {}", name, png.message));
}

/// A byte of a file unpacks to 1032 at most, and each of these holds eight pixels at most.
constexpr uint64_t MostPixelsPerByte = 1032 * 8;

static Bitmap Decode(png_image& png, uint64_t fileSize, std::string_view name)
{
    std::string problem;
    if (std::max(png.width, png.height) > LargestSide)
        problem = fmt::format("pictures may be {} pixels wide and high at most", LargestSide);
    else if (uint64_t(png.width) * png.height > fileSize * MostPixelsPerByte)
        problem = "most of the picture is missing";
    if (!problem.empty())
    {
        png_image_free(&png);
        throw std::runtime_error(fmt::format("{}: {}", name, problem));
    }

    png.format = PNG_FORMAT_RGBA;
    Bitmap picture({int(png.width), int(png.height)});
    if (!png_image_finish_read(&png, nullptr, picture.pixels.data(), 0, nullptr))
        throw PngError(name, png);
    return picture;
}

Bitmap LoadPng(std::filesystem::path const& file)
{
    png_image png{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_file(&png, file.c_str()))
        throw PngError(file.string(), png);
    return Decode(png, file_size(file), file.string());
}

Bitmap ReadPng(ByteView content, std::string_view name)
{
    png_image png{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_memory(&png, content.data(), content.size()))
        throw PngError(name, png);
    return Decode(png, content.size(), name);
}

void SavePng(std::filesystem::path const& file, Bitmap const& picture)
{
    png_image png{.version = PNG_IMAGE_VERSION, .width = uint32_t(picture.size.x), .height = uint32_t(picture.size.y),
                  .format = PNG_FORMAT_RGBA, .flags = PNG_IMAGE_FLAG_FAST};
    if (!png_image_write_to_file(&png, file.c_str(), false, picture.pixels.data(), 0, nullptr))
        throw PngError(file.string(), png);
}

}
