#include "platform/MessagePack.h"

#include "platform/Fields.h"
#include "platform/MessagePackWriter.h"

namespace platform {

namespace {

template <class T>
T const& As(void const* value)
{
    return *static_cast<T const*>(value);
}

template <class T>
T& As(void* value)
{
    return *static_cast<T*>(value);
}

[[noreturn]] void RefuseRef()
{
    throw MessagePackError("a reference to an object or a file can't be stored");
}

/// Bytes have a form of their own among the lists.
bool IsBytes(Type const& list)
{
    return list.element->kind == Kind::UInt8 && !list.element->isEnum;
}

class Packer : public MessagePackWriter
{
public:
    using MessagePackWriter::MessagePackWriter;

    void Write(Type const& type, void const* value)
    {
        switch (type.kind)
        {
        case Kind::Bool: return Bool(As<bool>(value));
        case Kind::Int8: return Integer(As<int8_t>(value));
        case Kind::Int16: return Integer(As<int16_t>(value));
        case Kind::Int32: return Integer(As<int32_t>(value));
        case Kind::Int64: return Integer(As<int64_t>(value));
        case Kind::UInt8: return Unsigned(As<uint8_t>(value));
        case Kind::UInt16: return Unsigned(As<uint16_t>(value));
        case Kind::UInt32: return Unsigned(As<uint32_t>(value));
        case Kind::UInt64: return Unsigned(As<uint64_t>(value));
        case Kind::Float: return Float(As<float>(value));
        case Kind::Double: return Double(As<double>(value));
        case Kind::Text: return Text(As<std::string>(value));
        case Kind::DateTime: return Integer(As<DateTime>(value).ticks);
        case Kind::Vector: return WriteVector(type, value);
        case Kind::Record: return WriteRecord(type, value);
        case Kind::List: return WriteList(type, value);
        case Kind::Optional: return WriteOptional(type, value);
        case Kind::Map: return WriteMap(type, value);
        case Kind::Ref: case Kind::Asset: RefuseRef();
        }
    }

private:
    void WriteVector(Type const& type, void const* value)
    {
        Array(type.count);
        for (auto number : std::span(static_cast<float const*>(value), type.count))
            Float(number);
    }

    void WriteRecord(Type const& type, void const* value)
    {
        auto fields = type.fields();
        Map(fields.size());
        for (auto const& field : fields)
        {
            Text(field.name);
            Write(*field.type, static_cast<char const*>(value) + field.offset);
        }
    }

    void WriteList(Type const& type, void const* value)
    {
        if (IsBytes(type))
            return Binary(As<Bytes>(value));

        size_t size = type.list->size(value);
        Array(size);
        for (size_t i = 0; i < size; ++i)
            Write(*type.element, type.list->at(const_cast<void*>(value), i));
    }

    void WriteOptional(Type const& type, void const* value)
    {
        if (auto const* content = type.optional->get(const_cast<void*>(value)))
            Write(*type.element, content);
        else
            Nil();
    }

    void WriteMap(Type const& type, void const* value)
    {
        struct Context { Packer& packer; Type const& type; } context{*this, type};

        Map(type.map->size(value));
        type.map->each(const_cast<void*>(value), &context, [](void* context, void const* key, void* value) {
            auto& [packer, type] = *static_cast<Context*>(context);
            packer.Write(*type.key, key);
            packer.Write(*type.element, value);
        });
    }
};

class Unpacker : public MessagePackReader
{
public:
    Unpacker(ByteView data, MissingKeys missing) : MessagePackReader(data), missing(missing) {}

    void Read(Type const& type, void* value)
    {
        switch (type.kind)
        {
        case Kind::Bool: As<bool>(value) = Bool(); break;
        case Kind::Int8: As<int8_t>(value) = Integer<int8_t>(); break;
        case Kind::Int16: As<int16_t>(value) = Integer<int16_t>(); break;
        case Kind::Int32: As<int32_t>(value) = Integer<int32_t>(); break;
        case Kind::Int64: As<int64_t>(value) = Integer<int64_t>(); break;
        case Kind::UInt8: As<uint8_t>(value) = Integer<uint8_t>(); break;
        case Kind::UInt16: As<uint16_t>(value) = Integer<uint16_t>(); break;
        case Kind::UInt32: As<uint32_t>(value) = Integer<uint32_t>(); break;
        case Kind::UInt64: As<uint64_t>(value) = Integer<uint64_t>(); break;
        case Kind::Float: As<float>(value) = Float<float>(); break;
        case Kind::Double: As<double>(value) = Float<double>(); break;
        case Kind::Text: As<std::string>(value) = Text(); break;
        case Kind::DateTime: As<DateTime>(value) = ReadDate(); break;
        case Kind::Vector: ReadVector(type, value); break;
        case Kind::Record: Nested([&] { ReadRecord(type, value); }); break;
        case Kind::List: Nested([&] { ReadList(type, value); }); break;
        case Kind::Optional: ReadOptional(type, value); break;
        case Kind::Map: Nested([&] { ReadMap(type, value); }); break;
        case Kind::Ref: case Kind::Asset: RefuseRef();
        }
    }

    std::string_view Member() const { return member; }

private:
    static constexpr int DepthLimit = 64;

    template <class Function>
    void Nested(Function read)
    {
        if (++depth > DepthLimit)
            Fail("the values are nested too deeply");
        read();
        --depth;
    }

    /// The two highest bits tell whose clock the ticks are of: the program's, universal time (1), or again universal
    /// time, stored by a local clock (2), where times before the first day wrap around.
    DateTime ReadDate()
    {
        if (IsText())
        {
            if (auto date = ParseDate(Text()))
                return *date;
            Fail("a date was expected");
        }

        constexpr int64_t Range = int64_t(1) << 62;
        auto packed = Integer<int64_t>();
        DateTime date{packed & (Range - 1)};
        if (packed < 0 && date.ticks > Range - TimeSpan(std::chrono::hours(24)).count())
            date.ticks -= Range;
        if (packed < 0 || packed >= Range)
            date = date + ZoneOffset;
        if (date.ticks < 0 || date.Parts().year > 9999)
            Fail("the date is out of range");
        return date;
    }

    /// Numbers beyond the vector's own are dropped, those that lack are 0.
    void ReadVector(Type const& type, void* value)
    {
        std::span numbers(static_cast<float*>(value), type.count);
        std::ranges::fill(numbers, 0.0f);
        for (size_t i = 0, size = Array(); i < size; ++i)
            if (i < numbers.size())
                numbers[i] = Float<float>();
            else
                Skip();
    }

    void ReadRecord(Type const& type, void* value)
    {
        if (TakeNil())
            return missing == MissingKeys::Zero ? SetZero(type, value) : void();

        auto fields = type.fields();
        size_t size = Map();

        // As a rule the members come complete and in order.
        size_t inOrder = 0;
        for (size_t last = std::min(size, fields.size()); inOrder < last && TakeText(fields[inOrder].name); ++inOrder)
            ReadField(fields[inOrder], value);

        if (missing == MissingKeys::Zero)
            for (auto const& field : fields.subspan(inOrder))
                SetZero(*field.type, At(field, value));

        for (size_t i = inOrder; i < size; ++i)
            if (auto const* field = FindField(fields, Text()))
                ReadField(*field, value);
            else
                Skip();
    }

    static void* At(Field const& field, void* record) { return static_cast<char*>(record) + field.offset; }

    void ReadField(Field const& field, void* record)
    {
        member = field.name;
        Read(*field.type, At(field, record));
    }

    void ReadList(Type const& type, void* value)
    {
        if (IsBytes(type) && IsBinary())
        {
            auto content = Binary();
            As<Bytes>(value).assign(content.begin(), content.end());
            return;
        }

        type.list->resize(value, 0);
        if (TakeNil())
            return;

        // A false size must not cost more memory than the data could fill.
        size_t size = Array();
        type.list->reserve(value, std::min(size, BytesLeft() * 8 / type.element->size));
        for (size_t i = 0, used = 0; i < size; ++i)
        {
            if (type.element->kind == Kind::Record && TakeNil())
                continue;
            type.list->resize(value, used + 1);
            Read(*type.element, type.list->at(value, used++));
        }
    }

    void ReadOptional(Type const& type, void* value)
    {
        if (TakeNil())
            type.optional->reset(value);
        else
            Read(*type.element, type.optional->create(value));
    }

    void ReadMap(Type const& type, void* value)
    {
        type.map->clear(value);
        if (TakeNil())
            return;

        std::string text;
        uint64_t number = 0;
        void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : &number;
        for (size_t i = 0, size = Map(); i < size; ++i)
        {
            Read(*type.key, key);
            Read(*type.element, type.map->insert(value, key));
        }
    }

    static void SetZero(Type const& type, void* value)
    {
        switch (type.kind)
        {
        case Kind::Text: As<std::string>(value).clear(); break;
        case Kind::List: type.list->resize(value, 0); break;
        case Kind::Optional: type.optional->reset(value); break;
        case Kind::Map: type.map->clear(value); break;
        case Kind::Record:
            for (auto const& field : type.fields())
                SetZero(*field.type, At(field, value));
            break;
        case Kind::Ref: case Kind::Asset: RefuseRef();
        default: std::memset(value, 0, type.size);
        }
    }

    MissingKeys missing;
    int depth = 0;
    std::string_view member;
};

}

void WriteMessagePack(Type const& type, void const* value, Bytes& to)
{
    Packer(to).Write(type, value);
}

size_t ReadMessagePack(Type const& type, void* value, ByteView from, MissingKeys missing)
{
    Unpacker unpacker(from, missing);
    try
    {
        unpacker.Read(type, value);
        return from.size() - unpacker.BytesLeft();
    }
    catch (MessagePackError const& error)
    {
        if (unpacker.Member().empty())
            throw;
        throw MessagePackError(fmt::format("{}: {}", unpacker.Member(), error.what()));
    }
}

}
