#include "platform/MessagePackWriter.h"

namespace platform {

void MessagePackWriter::Integer(int64_t value)
{
    if (value >= 0) Unsigned(uint64_t(value));
    else if (value >= -32) bytes.push_back(uint8_t(value));
    else if (value >= INT8_MIN) Put(0xd0, int8_t(value));
    else if (value >= INT16_MIN) Put(0xd1, int16_t(value));
    else if (value >= INT32_MIN) Put(0xd2, int32_t(value));
    else Put(0xd3, value);
}

void MessagePackWriter::Unsigned(uint64_t value)
{
    if (value <= 0x7f) bytes.push_back(uint8_t(value));
    else if (value <= UINT8_MAX) Put(0xcc, uint8_t(value));
    else if (value <= UINT16_MAX) Put(0xcd, uint16_t(value));
    else if (value <= UINT32_MAX) Put(0xce, uint32_t(value));
    else Put(0xcf, value);
}

void MessagePackWriter::Text(std::string_view text)
{
    if (text.size() <= 31)
        bytes.push_back(uint8_t(0xa0 | text.size()));
    else
        PutSize(text.size(), 0xd9, 0xda, 0xdb);
    Append(text);
}

void MessagePackWriter::Binary(ByteView content)
{
    PutSize(content.size(), 0xc4, 0xc5, 0xc6);
    Append(content);
}

void MessagePackWriter::Extension(int8_t type, ByteView content)
{
    if (std::has_single_bit(content.size()) && content.size() <= 16)
        bytes.push_back(uint8_t(0xd4 + std::countr_zero(content.size())));
    else
        PutSize(content.size(), 0xc7, 0xc8, 0xc9);
    bytes.push_back(uint8_t(type));
    Append(content);
}

void MessagePackWriter::Array(size_t size)
{
    if (size <= 15)
        bytes.push_back(uint8_t(0x90 | size));
    else
        PutSize(size, 0, 0xdc, 0xdd);
}

void MessagePackWriter::Map(size_t size)
{
    if (size <= 15)
        bytes.push_back(uint8_t(0x80 | size));
    else
        PutSize(size, 0, 0xde, 0xdf);
}

/// `form8` is 0 where there is no form with a size of one byte.
void MessagePackWriter::PutSize(size_t size, uint8_t form8, uint8_t form16, uint8_t form32)
{
    if (size > UINT32_MAX)
        throw std::length_error("MessagePack has no form for a value this large");

    if (form8 && size <= UINT8_MAX) Put(form8, uint8_t(size));
    else if (size <= UINT16_MAX) Put(form16, uint16_t(size));
    else Put(form32, uint32_t(size));
}

}
