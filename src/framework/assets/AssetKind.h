// What can be loaded by its path, and how it is made from its file.
#pragma once

#include "platform/Bytes.h"
#include "platform/content/ContentRecord.h"
#include "platform/graphics/Sprite.h"

namespace Modules {

struct AssetContent
{
    std::string path;   ///< by which it was asked for
    Bytes bytes;
};

/// A specialisation makes a kind of asset: `Read` runs on a worker thread and throws what is wrong with the content.
template <class T>
struct AssetKind;

template <>
struct AssetKind<Texture>
{
    static std::shared_ptr<Texture> Read(AssetContent content);
};

template <>
struct AssetKind<Sprite>
{
    static std::shared_ptr<Sprite const> Read(AssetContent content);
};

template <>
struct AssetKind<std::string>
{
    static std::shared_ptr<std::string const> Read(AssetContent content);
};

/// Settings may name other assets, so they are read in the main thread.
template <class T> requires std::derived_from<T, ContentRecord<T>>
struct AssetKind<T>
{
    static constexpr bool isForMainThread = true;

    static std::shared_ptr<T const> Read(AssetContent content)
    {
        auto record = std::make_shared<T>();
        ReadRecord(ContentFile(content.path, std::string(AsText(content.bytes))), T::Fields(), record.get());
        return record;
    }
};

/// std::shared_ptr<Sprite const> for a Sprite.
template <class T>
using AssetPointer = decltype(AssetKind<T>::Read({}));

}
