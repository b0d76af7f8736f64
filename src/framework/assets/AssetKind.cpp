#include "framework/assets/AssetKind.h"

namespace Modules {

std::shared_ptr<Texture> AssetKind<Texture>::Read(AssetContent content)
{
    return std::make_shared<Texture>(ReadPng(content.bytes, content.path));
}

std::shared_ptr<Sprite const> AssetKind<Sprite>::Read(AssetContent content)
{
    return std::make_shared<Sprite const>(AssetKind<Texture>::Read(std::move(content)));
}

std::shared_ptr<std::string const> AssetKind<std::string>::Read(AssetContent content)
{
    return std::make_shared<std::string const>(AsText(content.bytes));
}

}
