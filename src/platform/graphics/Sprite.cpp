#include "platform/graphics/Sprite.h"
#include "platform/Log.h"

#include <png.h>

#include <fstream>
#include <sstream>

namespace platform {

/// Pink and black squares: nobody overlooks them.
static Bitmap Placeholder()
{
    Bitmap picture({64, 64});
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; ++x)
        {
            uint8_t const bright = (x / 16 + y / 16) % 2 ? 255 : 0;
            uint8_t const pixel[] = {bright, 0, bright, 255};
            std::memcpy(picture.At(x, y), pixel, 4);
        }
    return picture;
}

static uint32_t movingPictures = 0;

uint32_t Texture::CountMoving()
{
    return movingPictures;
}

Texture::Texture(Bitmap picture)
{
    Take(std::move(picture));
}

/// From the first bytes of the file. None if they are no picture's.
static std::optional<glm::ivec2> SizeOfPng(std::filesystem::path const& file)
{
    png_image png{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_file(&png, file.c_str()))
        return std::nullopt;
    png_image_free(&png);
    return glm::ivec2(png.width, png.height);
}

/// Many pictures of a screen are never shown: they are read when they are first drawn.
Texture::Texture(std::filesystem::path file) : file(std::move(file))
{
    if (auto const known = SizeOfPng(this->file))
        size = *known;
    else
        Read();  // tells what is wrong
}

void Texture::Read()
try
{
    pixels = LoadPng(file);
    size = pixels->size;
}
catch (std::runtime_error const& error)
{
    LogError("A picture can't be shown: {}", error.what());
    pixels = Placeholder();
    size = pixels->size;
    isPlaceholder = true;
    file.clear();
}

void Texture::Replace(Bitmap picture)
{
    Take(std::move(picture));
    if (!std::exchange(isChanging, true))
        ++movingPictures;
}

void Texture::Take(Bitmap picture)
{
    pixels = picture.pixels.empty() ? Bitmap({1, 1}) : std::move(picture);
    size = pixels->size;
    place.reset();
    file.clear();
    isPlaceholder = false;
}

Bitmap Texture::TakePixels()
{
    if (!pixels)
        Read();
    return file.empty() ? *pixels : *std::exchange(pixels, std::nullopt);
}

Sprite::Sprite(std::shared_ptr<Texture> texture, Border border) : texture(std::move(texture)), border(border) {}

Sprite::Sprite(std::shared_ptr<Texture> texture, Rect part, Border border)
    : texture(std::move(texture)), part(part), border(border)
{}

using Borders = std::map<std::string, Border>;

/// A line "panel left top right bottom" of `parts.txt` is about `parts/panel.png`.
static Borders ReadBorders(std::filesystem::path const& folder)
{
    Borders borders;
    std::ifstream lines(std::filesystem::path(folder).concat(".txt"));
    for (std::string line; std::getline(lines, line);)
    {
        std::istringstream cells(line);
        std::string name;
        Border border;
        if (cells >> name >> border.left >> border.top >> border.right >> border.bottom)
            borders[name] = border;
    }
    return borders;
}

static Border BorderOf(std::filesystem::path const& file)
{
    static std::map<std::filesystem::path, Borders> folders;
    auto known = folders.find(file.parent_path());
    if (known == folders.end())
        known = folders.emplace(file.parent_path(), ReadBorders(file.parent_path())).first;
    auto const found = known->second.find(file.stem().string());
    return found == known->second.end() ? Border() : found->second;
}

std::shared_ptr<Sprite const> Sprite::Load(std::filesystem::path const& file)
{
    static std::map<std::filesystem::path, std::weak_ptr<Sprite const>> loaded;
    auto& known = loaded[file];
    auto sprite = known.lock();
    if (!sprite || sprite->texture->IsPlaceholder())
        known = sprite = std::make_shared<Sprite const>(std::make_shared<Texture>(file), BorderOf(file));
    return sprite;
}

std::shared_ptr<Sprite const> Sprite::Missing()
{
    static auto const sprite = std::make_shared<Sprite const>(std::make_shared<Texture>(Placeholder()));
    return sprite;
}

}
