#include "utility/SpriteUtility.h"

#include "utility/Text.h"

namespace Extensions {

std::vector<std::string> GetListOfSprites(std::filesystem::path const& folder, std::string_view match)
{
    std::vector<std::string> names;
    for (auto const& file : std::filesystem::directory_iterator(folder))
    {
        auto const name = file.path().stem().string();
        if (file.path().extension() != ".png" || !IsMatch(name, Split(match, " ")))
            continue;
        if (ToLower(name) == ToLower(match))
            return {name};
        names.push_back(name);
    }
    std::ranges::sort(names);
    return names;
}

std::vector<std::shared_ptr<Sprite const>> GetAllSprites(std::filesystem::path const& folder)
{
    std::vector<std::shared_ptr<Sprite const>> all;
    for (auto const& name : GetListOfSprites(folder))
        all.push_back(Sprite::Load(folder / (name + ".png")));
    return all;
}

Bitmap CreateCheckerTex(Color const& first, Color const& second, int size)
{
    Bitmap picture({size, size});
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
        {
            bool const isSecond = (x < size / 2) == (size - 1 - y < size / 2);
            for (int channel = 0; channel < 4; ++channel)
                picture.At(x, y)[channel] = uint8_t(std::lround((isSecond ? second : first)[channel] * 255));
        }
    return picture;
}

Rect ConvertToTexCoords(Rect const& pixels, glm::ivec2 textureSize)
{
    if (textureSize.x == 0 || textureSize.y == 0)
        return pixels;
    auto const size = glm::vec2(textureSize);
    return {{pixels.min.x / size.x, 1 - pixels.max.y / size.y}, {pixels.max.x / size.x, 1 - pixels.min.y / size.y}};
}

Rect ConvertToPixels(Rect const& part, glm::ivec2 textureSize, bool round)
{
    auto const size = glm::vec2(textureSize);
    Rect const pixels{{part.min.x * size.x, (1 - part.max.y) * size.y}, {part.max.x * size.x, (1 - part.min.y) * size.y}};
    return round ? Rect{glm::roundEven(pixels.min), glm::roundEven(pixels.max)} : pixels;
}

}
