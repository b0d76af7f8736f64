#include "platform/DateTime.h"
#include "platform/MessagePack.h"

#include <bit>

namespace platform {

namespace {

class Writer
{
public:
    explicit Writer(Bytes& bytes) : bytes(bytes) {}

    void Value(Type const& type, void const* value);

private:
    template <class T>
    static T const& As(void const* value) { return *static_cast<T const*>(value); }

    /// A code byte and a number behind it, highest byte first.
    template <class T>
    void Number(uint8_t code, T number)
    {
        bytes.push_back(code);
        for (int shift = int(sizeof(T)) * 8 - 8; shift >= 0; shift -= 8)
            bytes.push_back(uint8_t(uint64_t(number) >> shift));
    }

    void Unsigned(uint64_t number);
    void Signed(int64_t number);
    void Float(float number) { Number(0xca, std::bit_cast<uint32_t>(number)); }
    void Text(std::string_view text);
    void Header(size_t count, uint8_t fix, uint8_t code16);
    void Raw(void const* data, size_t size);
    void Binary(void* list, size_t size);
    void Integer(Type const& type, void const* value);
    void Record(Type const& type, void const* value);
    void List(Type const& type, void* list);
    void Map(Type const& type, void* map);

    Bytes& bytes;
};

void Writer::Unsigned(uint64_t number)
{
    if (number < 0x80)
        bytes.push_back(uint8_t(number));
    else if (number <= 0xff)
        Number(0xcc, uint8_t(number));
    else if (number <= 0xffff)
        Number(0xcd, uint16_t(number));
    else if (number <= 0xffffffff)
        Number(0xce, uint32_t(number));
    else
        Number(0xcf, number);
}

void Writer::Signed(int64_t number)
{
    if (number >= 0)
        Unsigned(uint64_t(number));
    else if (number >= -32)
        bytes.push_back(uint8_t(number));
    else if (number >= INT8_MIN)
        Number(0xd0, uint8_t(number));
    else if (number >= INT16_MIN)
        Number(0xd1, uint16_t(number));
    else if (number >= INT32_MIN)
        Number(0xd2, uint32_t(number));
    else
        Number(0xd3, uint64_t(number));
}

void Writer::Raw(void const* data, size_t size)
{
    auto const* first = static_cast<uint8_t const*>(data);
    bytes.insert(bytes.end(), first, first + size);
}

void Writer::Text(std::string_view text)
{
    auto size = text.size();
    if (size < 32)
        bytes.push_back(uint8_t(0xa0 | size));
    else if (size <= 0xff)
        Number(0xd9, uint8_t(size));
    else if (size <= 0xffff)
        Number(0xda, uint16_t(size));
    else
        Number(0xdb, uint32_t(size));
    Raw(text.data(), size);
}

void Writer::Header(size_t count, uint8_t fix, uint8_t code16)
{
    if (count < 16)
        bytes.push_back(uint8_t(fix | count));
    else if (count <= 0xffff)
        Number(code16, uint16_t(count));
    else
        Number(uint8_t(code16 + 1), uint32_t(count));
}

void Writer::Binary(void* list, size_t size)
{
    if (size <= 0xff)
        Number(0xc4, uint8_t(size));
    else if (size <= 0xffff)
        Number(0xc5, uint16_t(size));
    else
        Number(0xc6, uint32_t(size));
    if (size)
        Raw(As<Bytes>(list).data(), size);
}

void Writer::Integer(Type const& type, void const* value)
{
    switch (type.kind)
    {
    case Kind::Int8: return Signed(As<int8_t>(value));
    case Kind::Int16: return Signed(As<int16_t>(value));
    case Kind::Int32: return Signed(As<int32_t>(value));
    case Kind::Int64: return Signed(As<int64_t>(value));
    case Kind::UInt8: return Unsigned(As<uint8_t>(value));
    case Kind::UInt16: return Unsigned(As<uint16_t>(value));
    case Kind::UInt32: return Unsigned(As<uint32_t>(value));
    default: return Unsigned(As<uint64_t>(value));
    }
}

void Writer::Record(Type const& type, void const* value)
{
    auto fields = type.fields();
    Header(fields.size(), 0x80, 0xde);
    for (auto const& field : fields)
    {
        Text(field.name);
        Value(*field.type, static_cast<char const*>(value) + field.offset);
    }
}

void Writer::List(Type const& type, void* list)
{
    size_t size = type.list->size(list);
    if (type.element->kind == Kind::UInt8 && !type.element->isEnum)
        return Binary(list, size);
    Header(size, 0x90, 0xdc);
    for (size_t i = 0; i < size; ++i)
        Value(*type.element, type.list->at(list, i));
}

void Writer::Map(Type const& type, void* map)
{
    Header(type.map->size(map), 0x80, 0xde);
    std::pair context{this, &type};
    type.map->each(map, &context, [](void* context, void const* key, void* value) {
        auto [writer, type] = *static_cast<std::pair<Writer*, Type const*>*>(context);
        writer->Value(*type->key, key);
        writer->Value(*type->element, value);
    });
}

void Writer::Value(Type const& type, void const* value)
{
    auto* open = const_cast<void*>(value);
    switch (type.kind)
    {
    case Kind::Bool:
        return bytes.push_back(As<bool>(value) ? 0xc3 : 0xc2);
    case Kind::Float:
        return Float(As<float>(value));
    case Kind::Double:
        return Number(0xcb, std::bit_cast<uint64_t>(As<double>(value)));
    case Kind::Text:
        return Text(As<std::string>(value));
    case Kind::DateTime:
        return Unsigned(uint64_t(As<DateTime>(value).ticks));
    case Kind::Vector:
        Header(type.count, 0x90, 0xdc);
        for (uint8_t i = 0; i < type.count; ++i)
            Float(static_cast<float const*>(value)[i]);
        return;
    case Kind::Record:
        return Record(type, value);
    case Kind::List:
        return List(type, open);
    case Kind::Map:
        return Map(type, open);
    case Kind::Optional:
        if (auto* inner = type.optional->get(open))
            return Value(*type.element, inner);
        return bytes.push_back(0xc0);
    case Kind::Ref:
    case Kind::Asset:
        throw MessagePackError("a reference to an object can't be stored");
    default:
        return Integer(type, value);
    }
}

}

void WriteMessagePack(Type const& type, void const* value, Bytes& to)
{
    Writer(to).Value(type, value);
}

}
