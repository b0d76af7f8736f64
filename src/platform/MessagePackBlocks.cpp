// The compressed form: a list of an extension value with the plain sizes of all blocks, and of each LZ4 block.
// Another form, in which servers get requests, has one block in an extension value.
#include "platform/MessagePack.h"
#include "platform/MessagePackWriter.h"

#include <lz4.h>

#include <numeric>

namespace platform {

namespace {

constexpr int8_t BlockSizes = 98;
constexpr int8_t OneBlock = 99;

constexpr size_t BlockSize = 1 << 20;

Bytes CompressBlock(ByteView plain)
{
    Bytes block(size_t(LZ4_compressBound(int(plain.size()))));
    int size = LZ4_compress_default(reinterpret_cast<char const*>(plain.data()), reinterpret_cast<char*>(block.data()),
                                    int(plain.size()), int(block.size()));
    block.resize(size_t(size));
    return block;
}

/// Makes room for what blocks say they hold. No byte of a block stands for more than 255 others.
Bytes Reserve(uint64_t size, ByteView blocks)
{
    if (size > blocks.size() * 255)
        throw MessagePackError("compressed data names a wrong size");
    Bytes plain;
    plain.reserve(size);
    return plain;
}

void AppendBlock(Bytes& plain, ByteView block, uint32_t size)
{
    size_t start = plain.size();
    plain.resize(start + size);
    int made = LZ4_decompress_safe(reinterpret_cast<char const*>(block.data()), reinterpret_cast<char*>(plain.data() + start),
                                   int(block.size()), int(size));
    if (made < 0 || made != int(size))
        throw MessagePackError("compressed data is damaged");
}

Bytes DecompressList(ByteView packedSizes, MessagePackReader& blocks)
{
    std::vector<uint32_t> sizes;
    for (MessagePackReader reader(packedSizes); reader.BytesLeft() > 0;)
        sizes.push_back(reader.Integer<uint32_t>());

    auto plain = Reserve(std::accumulate(sizes.begin(), sizes.end(), uint64_t()), blocks.Rest());
    for (auto size : sizes)
        AppendBlock(plain, blocks.Binary(), size);
    return plain;
}

Bytes DecompressOne(ByteView content)
{
    MessagePackReader reader(content);
    auto size = reader.Integer<uint32_t>();
    auto plain = Reserve(size, reader.Rest());
    AppendBlock(plain, reader.Rest(), size);
    return plain;
}

}

Bytes CompressMessagePack(ByteView plain)
{
    Bytes sizes, blocks;
    size_t count = 0;
    do
    {
        auto part = plain.first(std::min(plain.size(), BlockSize));
        auto block = CompressBlock(part);
        MessagePackWriter(sizes).Unsigned(part.size());
        MessagePackWriter(blocks).Put(0xc6, uint32_t(block.size()));
        MessagePackWriter(blocks).Append(block);
        plain = plain.subspan(part.size());
        ++count;
    }
    while (!plain.empty());

    Bytes packed;
    MessagePackWriter writer(packed);
    writer.Array(1 + count);
    writer.Extension(BlockSizes, sizes);
    writer.Append(blocks);
    return packed;
}

Bytes CompressMessagePackWhole(ByteView plain)
{
    constexpr size_t worthIt = 64;
    if (plain.size() < worthIt)
        return Bytes(plain.begin(), plain.end());

    Bytes content, packed;
    MessagePackWriter(content).Put(0xd2, uint32_t(plain.size()));
    MessagePackWriter(content).Append(CompressBlock(plain));
    MessagePackWriter(packed).Extension(OneBlock, content);
    return packed;
}

Bytes DecompressMessagePack(ByteView data)
{
    MessagePackReader reader(data);
    bool isList = reader.IsArray() && reader.Array() > 0;
    auto extension = reader.TakeExtension();

    if (isList && extension && extension->type == BlockSizes)
        return DecompressList(extension->content, reader);

    if (!isList && extension && extension->type == OneBlock)
        return DecompressOne(extension->content);
    return Bytes(data.begin(), data.end());
}

}
