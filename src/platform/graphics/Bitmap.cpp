#include "platform/graphics/Bitmap.h"

#include <png.h>

namespace platform {

/// What every graphics card takes.
constexpr uint32_t LargestSide = 8192;

static std::runtime_error PngError(std::filesystem::path const& file, png_image const& png)
{
    return std::runtime_error(fmt::format("{}: {}", file.string(), png.message));
}

Bitmap LoadPng(std::filesystem::path const& file)
{
    png_image png{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_file(&png, file.c_str()))
        throw PngError(file, png);

    if (std::max(png.width, png.height) > LargestSide)
    {
        png_image_free(&png);
        throw std::runtime_error(fmt::format("{}: pictures may be {} pixels wide and high at most", file.string(), LargestSide));
    }

    png.format = PNG_FORMAT_RGBA;
    Bitmap picture({int(png.width), int(png.height)});
    if (!png_image_finish_read(&png, nullptr, picture.pixels.data(), 0, nullptr))
        throw PngError(file, png);
    return picture;
}

void SavePng(std::filesystem::path const& file, Bitmap const& picture)
{
    png_image png{.version = PNG_IMAGE_VERSION, .width = uint32_t(picture.size.x), .height = uint32_t(picture.size.y),
                  .format = PNG_FORMAT_RGBA, .flags = PNG_IMAGE_FLAG_FAST};
    if (!png_image_write_to_file(&png, file.c_str(), false, picture.pixels.data(), 0, nullptr))
        throw PngError(file, png);
}

}
