#include "platform/Component.h"
#include "platform/DateTime.h"
#include "platform/MessagePack.h"

#include <bit>

namespace platform {

namespace {

constexpr int maxDepth = 64;

class Reader
{
public:
    Reader(ByteView from, MissingKeys missing) : start(from.data()), at(start), end(start + from.size()), missing(missing) {}

    void Value(Type const& type, void* value);
    std::optional<ByteView> Find(std::string_view key);
    size_t Taken() const { return size_t(at - start); }

private:
    struct Depth
    {
        explicit Depth(Reader& reader) : reader(reader)
        {
            if (++reader.depth > maxDepth)
                reader.Fail("is nested too deeply");
        }
        ~Depth() { --reader.depth; }
        Reader& reader;
    };

    template <class T>
    static T& As(void* value) { return *static_cast<T*>(value); }

    [[noreturn]] void Fail(std::string_view what) const
    {
        throw MessagePackError(fmt::format("the value at byte {} {}", at - start, what));
    }

    void Need(size_t size) const
    {
        if (size_t(end - at) < size)
            Fail("is cut off");
    }

    uint8_t Byte()
    {
        Need(1);
        return *at++;
    }

    template <class T>
    T Number()
    {
        Need(sizeof(T));
        T number = 0;
        for (size_t i = 0; i < sizeof(T); ++i)
            number = T(uint64_t(number) << 8 | *at++);
        return number;
    }

    bool TakeNil()
    {
        if (at == end || *at != 0xc0)
            return false;
        ++at;
        return true;
    }

    struct Whole
    {
        uint64_t bits;
        bool isNegative;
    };
    std::optional<Whole> TryWhole();
    template <class T>
    T Integer();
    double Float();
    std::string_view Text();
    size_t Header(uint8_t fix, uint8_t code16, std::string_view wanted);
    size_t ArraySize() { return Header(0x90, 0xdc, "is no list"); }
    size_t MapSize() { return Header(0x80, 0xde, "is no map"); }
    size_t BinarySize();
    bool IsBinary() const { return at != end && *at >= 0xc4 && *at <= 0xc6; }
    DateTime Date();
    void Vector(Type const& type, float* value);
    void Record(Type const& type, void* value);
    void List(Type const& type, void* list);
    void Map(Type const& type, void* map);
    void Skip(size_t values = 1);

    uint8_t const* start;
    uint8_t const* at;
    uint8_t const* end;
    MissingKeys missing;
    int depth = 0;
};

void SetZero(Type const& type, void* value)
{
    switch (type.kind)
    {
    case Kind::Text: static_cast<std::string*>(value)->clear(); break;
    case Kind::List: type.list->resize(value, 0); break;
    case Kind::Map: type.map->clear(value); break;
    case Kind::Optional: type.optional->reset(value); break;
    case Kind::Ref: type.ref->set(value, nullptr); break;
    case Kind::Asset: type.asset->reset(value); break;
    case Kind::Record:
        for (auto const& field : type.fields())
            SetZero(*field.type, static_cast<char*>(value) + field.offset);
        break;
    default: std::memset(value, 0, type.size);
    }
}

std::optional<Reader::Whole> Reader::TryWhole()
{
    Need(1);
    uint8_t code = *at;
    if (code < 0x80)
        return Whole{*at++, false};
    if (code >= 0xe0)
        return Whole{uint64_t(int64_t(int8_t(*at++))), true};
    if (code < 0xcc || code > 0xd3)
        return std::nullopt;

    ++at;
    auto negative = [](int64_t number) { return Whole{uint64_t(number), number < 0}; };
    switch (code)
    {
    case 0xcc: return Whole{Number<uint8_t>(), false};
    case 0xcd: return Whole{Number<uint16_t>(), false};
    case 0xce: return Whole{Number<uint32_t>(), false};
    case 0xcf: return Whole{Number<uint64_t>(), false};
    case 0xd0: return negative(int8_t(Number<uint8_t>()));
    case 0xd1: return negative(int16_t(Number<uint16_t>()));
    case 0xd2: return negative(int32_t(Number<uint32_t>()));
    default: return negative(int64_t(Number<uint64_t>()));
    }
}

template <class T>
T Reader::Integer()
{
    auto whole = TryWhole();
    if (!whole)
        Fail("is no whole number");
    bool fits = whole->isNegative ? std::is_signed_v<T> && int64_t(whole->bits) >= int64_t(std::numeric_limits<T>::min())
                                  : whole->bits <= uint64_t(std::numeric_limits<T>::max());
    if (!fits)
        Fail("is out of range");
    return T(whole->bits);
}

double Reader::Float()
{
    if (auto whole = TryWhole())
        return whole->isNegative ? double(int64_t(whole->bits)) : double(whole->bits);
    switch (Byte())
    {
    case 0xca: return std::bit_cast<float>(Number<uint32_t>());
    case 0xcb: return std::bit_cast<double>(Number<uint64_t>());
    default: --at; Fail("is no number");
    }
}

std::string_view Reader::Text()
{
    if (TakeNil())
        return {};
    size_t size = 0;
    uint8_t code = Byte();
    if ((code & 0xe0) == 0xa0)
        size = code & 0x1f;
    else if (code == 0xd9)
        size = Number<uint8_t>();
    else if (code == 0xda)
        size = Number<uint16_t>();
    else if (code == 0xdb)
        size = Number<uint32_t>();
    else
        --at, Fail("is no text");
    Need(size);
    std::string_view text(reinterpret_cast<char const*>(at), size);
    at += size;
    return text;
}

size_t Reader::Header(uint8_t fix, uint8_t code16, std::string_view wanted)
{
    uint8_t code = Byte();
    if ((code & 0xf0) == fix)
        return code & 0x0f;
    if (code == code16)
        return Number<uint16_t>();
    if (code == code16 + 1)
        return Number<uint32_t>();
    --at;
    Fail(wanted);
}

size_t Reader::BinarySize()
{
    switch (Byte())
    {
    case 0xc4: return Number<uint8_t>();
    case 0xc5: return Number<uint16_t>();
    default: return Number<uint32_t>();
    }
}

/// Ticks with two bits for the kind of date, or a text.
DateTime Reader::Date()
{
    Need(1);
    if ((*at & 0xe0) == 0xa0 || (*at >= 0xd9 && *at <= 0xdb))
    {
        auto date = ParseDate(Text());
        return date ? *date : (Fail("is no date"), DateTime());
    }

    constexpr int64_t day = 864'000'000'000, lastTick = 3'155'378'975'999'999'999;
    constexpr uint64_t tickBits = (uint64_t(1) << 62) - 1;
    auto whole = TryWhole();
    if (!whole)
        Fail("is no date");
    auto ticks = int64_t(whole->bits & tickBits);
    if (whole->bits >> 63)
    {
        if (ticks > int64_t(tickBits) - day)
            ticks -= int64_t(tickBits) + 1;
        ticks += ZoneOffset.count();
    }
    if (ticks < 0 || ticks > lastTick)
        Fail("is a date out of range");
    return {ticks};
}

void Reader::Vector(Type const& type, float* value)
{
    size_t size = ArraySize();
    std::fill_n(value, type.count, 0.f);
    for (size_t i = 0; i < size; ++i)
        if (i < type.count)
            value[i] = float(Float());
        else
            Skip();
}

void Reader::Record(Type const& type, void* value)
{
    if (TakeNil())
        return missing == MissingKeys::Zero ? SetZero(type, value) : void();

    Depth deeper(*this);
    auto fields = type.fields();
    auto* base = static_cast<char*>(value);
    std::array<uint64_t, 8> seen{};
    size_t next = 0;
    for (size_t left = MapSize(); left > 0; --left)
    {
        auto key = Text();
        // Keys nearly always come in the order in which they were written.
        if (next >= fields.size() || fields[next].name != key)
        {
            auto const* found = FindField(fields, key);
            if (!found)
            {
                Skip();
                continue;
            }
            next = size_t(found - fields.data());
        }
        Value(*fields[next].type, base + fields[next].offset);
        seen[next / 64 % seen.size()] |= uint64_t(1) << next % 64;
        ++next;
    }

    if (missing == MissingKeys::Zero)
        for (size_t i = 0; i < fields.size(); ++i)
            if (!(seen[i / 64 % seen.size()] >> i % 64 & 1))
                SetZero(*fields[i].type, base + fields[i].offset);
}

std::optional<ByteView> Reader::Find(std::string_view wanted)
{
    for (size_t left = TakeNil() ? 0 : MapSize(); left > 0; --left)
    {
        if (Text() == wanted)
            return TakeNil() ? std::nullopt : std::optional(ByteView(at, size_t(end - at)));
        Skip();
    }
    return std::nullopt;
}

void Reader::List(Type const& type, void* list)
{
    if (TakeNil())
        return type.list->resize(list, 0);
    if (type.element->kind == Kind::UInt8 && IsBinary())
    {
        size_t size = BinarySize();
        Need(size);
        As<Bytes>(list).assign(at, at + size);
        at += size;
        return;
    }

    Depth deeper(*this);
    size_t size = ArraySize();
    if (size > size_t(end - at))
        Fail("is cut off");  // each element takes a byte at least
    type.list->resize(list, 0);

    // Memory grows with what is really there, not with what a broken file announces.
    size_t count = 0, room = 0;
    bool leavesOutNil = type.element->kind == Kind::Record;
    for (size_t i = 0; i < size; ++i)
    {
        if (leavesOutNil && TakeNil())
            continue;
        if (count == room)
        {
            room = std::min(size, std::max<size_t>(room * 2, std::max<size_t>(16, size_t(end - at) / std::max<size_t>(type.element->size, 1))));
            type.list->resize(list, room);
        }
        Value(*type.element, type.list->at(list, count++));
    }
    type.list->resize(list, count);
}

void Reader::Map(Type const& type, void* map)
{
    type.map->clear(map);
    if (TakeNil())
        return;
    Depth deeper(*this);
    for (size_t left = MapSize(); left > 0; --left)
    {
        if (type.key->kind == Kind::Text)
        {
            std::string key(Text());
            Value(*type.element, type.map->insert(map, &key));
            continue;
        }
        int64_t key = 0;
        Value(*type.key, &key);
        Value(*type.element, type.map->insert(map, &key));
    }
}

void Reader::Value(Type const& type, void* value)
{
    switch (type.kind)
    {
    case Kind::Bool:
        if (uint8_t code = Byte(); code == 0xc2 || code == 0xc3)
            return void(As<bool>(value) = code == 0xc3);
        --at;
        Fail("is neither true nor false");
    case Kind::Int8: return void(As<int8_t>(value) = Integer<int8_t>());
    case Kind::UInt8: return void(As<uint8_t>(value) = Integer<uint8_t>());
    case Kind::Int16: return void(As<int16_t>(value) = Integer<int16_t>());
    case Kind::UInt16: return void(As<uint16_t>(value) = Integer<uint16_t>());
    case Kind::Int32: return void(As<int32_t>(value) = Integer<int32_t>());
    case Kind::UInt32: return void(As<uint32_t>(value) = Integer<uint32_t>());
    case Kind::Int64: return void(As<int64_t>(value) = Integer<int64_t>());
    case Kind::UInt64: return void(As<uint64_t>(value) = Integer<uint64_t>());
    case Kind::Float: return void(As<float>(value) = float(Float()));
    case Kind::Double: return void(As<double>(value) = Float());
    case Kind::Text: return void(As<std::string>(value) = Text());
    case Kind::DateTime: return void(As<DateTime>(value) = Date());
    case Kind::Vector: return Vector(type, static_cast<float*>(value));
    case Kind::Record: return Record(type, value);
    case Kind::List: return List(type, value);
    case Kind::Map: return Map(type, value);
    case Kind::Optional: return TakeNil() ? type.optional->reset(value) : Value(*type.element, type.optional->create(value));
    case Kind::Ref:
    case Kind::Asset: Fail("belongs to a reference, which can't be stored");
    }
}

/// Leaves out whole values with all that is in them.
void Reader::Skip(size_t values)
{
    Depth deeper(*this);
    for (; values > 0; --values)
    {
        uint8_t code = Byte();
        size_t size = 0;
        if (code < 0x80 || code >= 0xe0 || code == 0xc0 || code == 0xc2 || code == 0xc3)
            continue;
        if ((code & 0xf0) == 0x80)
            Skip(size_t(code & 0x0f) * 2);
        else if ((code & 0xf0) == 0x90)
            Skip(code & 0x0f);
        else if ((code & 0xe0) == 0xa0)
            size = code & 0x1f;
        else
            switch (code)
            {
            case 0xc4: case 0xd9: size = Number<uint8_t>(); break;
            case 0xc5: case 0xda: size = Number<uint16_t>(); break;
            case 0xc6: case 0xdb: size = Number<uint32_t>(); break;
            case 0xc7: size = size_t(Number<uint8_t>()) + 1; break;
            case 0xc8: size = size_t(Number<uint16_t>()) + 1; break;
            case 0xc9: size = size_t(Number<uint32_t>()) + 1; break;
            case 0xcc: case 0xd0: size = 1; break;
            case 0xcd: case 0xd1: size = 2; break;
            case 0xca: case 0xce: case 0xd2: size = 4; break;
            case 0xcb: case 0xcf: case 0xd3: size = 8; break;
            case 0xd4: case 0xd5: case 0xd6: case 0xd7: case 0xd8: size = (size_t(1) << (code - 0xd4)) + 1; break;
            case 0xdc: Skip(Number<uint16_t>()); break;
            case 0xdd: Skip(Number<uint32_t>()); break;
            case 0xde: Skip(size_t(Number<uint16_t>()) * 2); break;
            case 0xdf: Skip(size_t(Number<uint32_t>()) * 2); break;
            default: --at; Fail("has an unknown form");
            }
        Need(size);
        at += size;
    }
}

}

std::optional<ByteView> FindInMessagePack(ByteView map, std::string_view key)
{
    return Reader(map, MissingKeys::Zero).Find(key);
}

size_t ReadMessagePack(Type const& type, void* value, ByteView from, MissingKeys missing)
{
    Reader reader(from, missing);
    reader.Value(type, value);
    return reader.Taken();
}

}
