#include "utility/Compression.h"

#include <zlib.h>

namespace Extensions {

namespace {

constexpr int Bare = -MAX_WBITS;
constexpr int WithHeader = MAX_WBITS + 16;

Bytes Pack(ByteView content, int format)
{
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, format, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    std::unique_ptr<z_stream, decltype(&deflateEnd)> end(&stream, deflateEnd);

    Bytes data(deflateBound(&stream, content.size()));
    stream.next_in = const_cast<uint8_t*>(content.data());
    stream.avail_in = uInt(content.size());
    stream.next_out = data.data();
    stream.avail_out = uInt(data.size());
    deflate(&stream, Z_FINISH);
    data.resize(stream.total_out);
    return data;
}

Bytes Unpack(ByteView data, int format, size_t maxSize = LargestContent)
{
    z_stream stream{};
    if (inflateInit2(&stream, format) != Z_OK)
        throw std::bad_alloc();
    std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);

    Bytes content(std::max<size_t>(data.size() * 4, 1024));
    stream.next_in = const_cast<uint8_t*>(data.data());
    stream.avail_in = uInt(data.size());
    int state = Z_OK;
    while (state == Z_OK)
    {
        if (stream.total_out > maxSize)
            throw std::runtime_error("more comes of the compressed data than is allowed");
        if (stream.total_out == content.size())
            content.resize(content.size() * 2);
        stream.next_out = content.data() + stream.total_out;
        stream.avail_out = uInt(content.size() - stream.total_out);
        state = inflate(&stream, Z_NO_FLUSH);
    }
    content.resize(stream.total_out);
    if (state != Z_STREAM_END)
        throw std::runtime_error("the compressed data is damaged or incomplete");
    return content;
}

}

namespace Deflate {

Bytes Compress(ByteView content) { return Pack(content, Bare); }
Bytes Decompress(ByteView data, size_t maxSize) { return Unpack(data, Bare, maxSize); }

}

namespace GZip {

Bytes Compress(ByteView content) { return Pack(content, WithHeader); }
Bytes Decompress(ByteView data) { return data.empty() ? Bytes() : Unpack(data, WithHeader); }

}

}
