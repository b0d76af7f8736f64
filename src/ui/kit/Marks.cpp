#include "ui/kit/Marks.h"

#include "platform/content/ContentFile.h"

namespace ziz::Marks {

namespace {

/// As parts and colours are called.
std::string_view NameOf(Rarity rarity)
{
    switch (rarity)
    {
    case Rarity::R: return "r";
    case Rarity::SR: return "sr";
    case Rarity::SSR: return "ssr";
    default: return "n";
    }
}

std::string_view NameOf(AttributeType attribute)
{
    switch (attribute)
    {
    case AttributeType::RED: return "red";
    case AttributeType::GREEN: return "green";
    case AttributeType::BLUE: return "blue";
    default: return "all";
    }
}

Color ColorOf(AttributeType attribute, std::string_view red, std::string_view green, std::string_view blue)
{
    switch (attribute)
    {
    case AttributeType::RED: return ParseColor(red).value();
    case AttributeType::GREEN: return ParseColor(green).value();
    case AttributeType::BLUE: return ParseColor(blue).value();
    default: return ParseColor("#4e4e4e").value();
    }
}

std::shared_ptr<Sprite const> Load(std::string const& path)
{
    return Sprite::Load(ContentPath(path));
}

}

Color LineColor(Rarity rarity)
{
    return ParseColor(NameOf(rarity)).value();
}

Color WeaponFrameColor(Rarity rarity)
{
    switch (rarity)
    {
    case Rarity::R: return ParseColor("#9900ff").value();
    case Rarity::SR: return ParseColor("#ff0000").value();
    case Rarity::SSR: return ParseColor("#ffd000").value();
    default: return White;
    }
}

Color LineColor(AttributeType attribute)
{
    return ColorOf(attribute, "#ff0000", "#00cf91", "#0073ff");
}

Color LevelSyncFrameColor(AttributeType attribute)
{
    return ColorOf(attribute, "#e00000", "#00f791", "#0014ff");
}

Color LevelSyncTextColor(AttributeType attribute)
{
    return ColorOf(attribute, "#ff0000", "#00f791", "#0066ff");
}

Color BackColor(Rarity rarity)
{
    return ParseColor(fmt::format("{}Back", NameOf(rarity))).value();
}

std::shared_ptr<Sprite const> Letters(Rarity rarity)
{
    return Load(fmt::format("parts/rarity_{}.png", NameOf(rarity)));
}

std::shared_ptr<Sprite const> Frame(Rarity rarity)
{
    return Load(fmt::format("parts/card_{}.png", NameOf(rarity)));
}

std::shared_ptr<Sprite const> Attribute(AttributeType attribute)
{
    return Load(fmt::format("icons/attribute_{}.png", NameOf(attribute)));
}

std::string AlbumNumber(std::string_view number, int album)
{
    constexpr std::string_view colors[] = {"lamp", "good", "sky"};
    if (album >= 1 && album <= int(std::size(colors)))
        return fmt::format("<color={}>{}</color>", colors[album - 1], number);
    LogError("There is no album {}", album);
    return std::string(number);
}

}
