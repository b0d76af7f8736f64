// The compressed container: an array of an extension value 98 with the plain lengths, and one LZ4 block for each.
// Reads the older single block too: an extension value 99 with its plain length before the block.
#include "platform/MessagePack.h"

#include <lz4.h>

#include <bit>

namespace platform {

namespace {

constexpr size_t blockSize = 1 << 20;
constexpr uint8_t manyBlocks = 98, singleBlock = 99;

/// No data grows by more than this when it is unpacked.
constexpr size_t maxRatio = 255;

void AddBig32(Bytes& bytes, size_t number)
{
    for (int shift = 24; shift >= 0; shift -= 8)
        bytes.push_back(uint8_t(number >> shift));
}

struct Extension
{
    uint8_t type;
    ByteView payload;
    size_t size;  ///< with its header
};

size_t ReadBig(ByteView data, size_t at, size_t size)
{
    size_t number = 0;
    for (size_t i = 0; i < size; ++i)
        number = number << 8 | data[at + i];
    return number;
}

std::optional<Extension> ReadExtension(ByteView data)
{
    if (data.size() < 2)
        return std::nullopt;
    size_t lengthBytes = data[0] >= 0xc7 && data[0] <= 0xc9 ? size_t(1) << (data[0] - 0xc7) : 0;
    bool isFixed = data[0] >= 0xd4 && data[0] <= 0xd8;
    size_t header = 2 + lengthBytes;
    if ((!lengthBytes && !isFixed) || data.size() < header)
        return std::nullopt;
    size_t size = isFixed ? size_t(1) << (data[0] - 0xd4) : ReadBig(data, 1, lengthBytes);
    if (data.size() - header < size)
        return std::nullopt;
    return Extension{data[header - 1], data.subspan(header, size), header + size};
}

void AddUnpacked(Bytes& plain, ByteView block, size_t size)
{
    if (size > block.size() * maxRatio)
        throw MessagePackError("a compressed block names an impossible size");
    auto before = plain.size();
    plain.resize(before + size);
    int written = LZ4_decompress_safe(reinterpret_cast<char const*>(block.data()), reinterpret_cast<char*>(plain.data() + before),
                                      int(block.size()), int(size));
    if (written != int(size))
        throw MessagePackError("a compressed block is damaged");
}

size_t ReadLength(ByteView& lengths)
{
    uint32_t length = 0;
    lengths = lengths.subspan(ReadMessagePack(TypeOf<uint32_t>, &length, lengths));
    return length;
}

}

Bytes CompressMessagePack(ByteView plain)
{
    Bytes lengths, blocks;
    size_t count = 0;
    for (size_t at = 0; at < plain.size() || count == 0; at += blockSize, ++count)
    {
        auto part = plain.subspan(at, std::min(blockSize, plain.size() - at));
        WriteMessagePack(TypeOf<uint32_t>, std::array{uint32_t(part.size())}.data(), lengths);
        Bytes packed(size_t(LZ4_compressBound(int(part.size()))));
        packed.resize(size_t(LZ4_compress_default(reinterpret_cast<char const*>(part.data()), reinterpret_cast<char*>(packed.data()),
                                                  int(part.size()), int(packed.size()))));
        blocks.push_back(0xc6);
        AddBig32(blocks, packed.size());
        blocks.insert(blocks.end(), packed.begin(), packed.end());
    }

    Bytes container;
    size_t elements = count + 1;
    if (elements < 16)
        container.push_back(uint8_t(0x90 | elements));
    else
        container.push_back(0xdd), AddBig32(container, elements);

    auto size = lengths.size();
    if (std::has_single_bit(size) && size <= 16)
        container.push_back(uint8_t(0xd4 + std::countr_zero(size)));
    else if (size <= 0xff)
        container.push_back(0xc7), container.push_back(uint8_t(size));
    else
        container.push_back(0xc9), AddBig32(container, size);
    container.push_back(manyBlocks);
    container.insert(container.end(), lengths.begin(), lengths.end());
    container.insert(container.end(), blocks.begin(), blocks.end());
    return container;
}

Bytes DecompressMessagePack(ByteView data)
{
    Bytes plain;
    if (auto whole = ReadExtension(data); whole && whole->type == singleBlock)
    {
        auto payload = whole->payload;
        size_t size = ReadLength(payload);
        AddUnpacked(plain, payload, size);
        return plain;
    }

    size_t header = data.empty() ? 0 : (data[0] & 0xf0) == 0x90 ? 1 : data[0] == 0xdc ? 3 : data[0] == 0xdd ? 5 : 0;
    auto lengths = header && header < data.size() ? ReadExtension(data.subspan(header)) : std::nullopt;
    if (!lengths || lengths->type != manyBlocks)
        return {data.begin(), data.end()};

    auto left = data.subspan(header + lengths->size);
    size_t total = 0;
    for (ByteView sizes = lengths->payload; !sizes.empty();)
        total += ReadLength(sizes);
    plain.reserve(std::min(total, left.size() * maxRatio));

    for (ByteView sizes = lengths->payload; !sizes.empty();)
    {
        size_t size = ReadLength(sizes);
        if (left.size() < 5 || left[0] != 0xc6 || left.size() - 5 < ReadBig(left, 1, 4))
            throw MessagePackError("a compressed file is cut off");
        size_t packed = ReadBig(left, 1, 4);
        AddUnpacked(plain, left.subspan(5, packed), size);
        left = left.subspan(5 + packed);
    }
    return plain;
}

}
