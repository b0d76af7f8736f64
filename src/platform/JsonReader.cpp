#include "platform/Json.h"

#include "platform/Number.h"
#include "platform/Utf8.h"

namespace platform {

namespace {

constexpr int maxDepth = 64;

class Reader
{
public:
    explicit Reader(std::string_view text) : text(text), at(text.starts_with("\xEF\xBB\xBF") ? 3 : 0) {}

    void Value(Type const& type, void* value);
    void End();

private:
    struct Depth
    {
        explicit Depth(Reader& reader) : reader(reader)
        {
            if (++reader.depth > maxDepth)
                reader.Fail(fmt::format("no more than {} levels", maxDepth));
        }
        ~Depth() { --reader.depth; }
        Reader& reader;
    };

    template <class T>
    static T& As(void* value) { return *static_cast<T*>(value); }

    [[noreturn]] void Fail(std::string_view expected) const;

    /// The next character that means something; 0 at the end.
    char Next()
    {
        while (at < text.size() && (text[at] == ' ' || text[at] == '\n' || text[at] == '\r' || text[at] == '\t'))
            ++at;
        return at < text.size() ? text[at] : '\0';
    }

    bool Take(char wanted)
    {
        if (Next() != wanted)
            return false;
        ++at;
        return true;
    }

    void Expect(char wanted)
    {
        if (!Take(wanted))
            Fail(fmt::format("\"{}\"", wanted));
    }

    bool TakeWord(std::string_view word)
    {
        Next();
        if (!text.substr(at).starts_with(word))
            return false;
        at += word.size();
        return true;
    }

    /// Calls `item` before each item, up to the closing bracket.
    template <class Item>
    void Items(char open, char close, Item item)
    {
        Depth deeper(*this);
        Expect(open);
        if (Take(close))
            return;
        do
            item();
        while (Take(','));
        if (!Take(close))
            Fail(fmt::format("\",\" or \"{}\"", close));
    }

    /// Stays valid until the next text is read.
    std::string_view Text();
    std::string_view Key();
    void Escape();
    uint32_t Hex();
    std::string_view NumberText();
    void Number(Type const& type, void* value);
    void Bool(bool& value);
    void Date(DateTime& value);
    void Vector(Type const& type, float* value);
    void Record(Type const& type, void* value);
    void List(Type const& type, void* list);
    void Map(Type const& type, void* map);
    void Skip();

    std::string_view text;
    size_t at;
    int depth = 0;
    std::string unescaped;
};

void Reader::Fail(std::string_view expected) const
{
    auto before = text.substr(0, at);
    auto line = std::ranges::count(before, '\n') + 1;
    auto lineStart = before.rfind('\n') + 1;
    auto column = std::ranges::count_if(before.substr(lineStart), [](char byte) { return (byte & 0xc0) != 0x80; }) + 1;
    throw JsonError(fmt::format("line {}, column {}: expected {}", line, column, expected));
}

std::string_view Reader::Text()
{
    if (Next() != '"')
        Fail("a text");
    auto start = ++at;
    while (at < text.size() && text[at] != '"' && text[at] != '\\')
        ++at;
    if (at < text.size() && text[at] == '"')
        return text.substr(start, at++ - start);

    unescaped.clear();
    for (at = start; at < text.size() && text[at] != '"';)
        if (text[at] == '\\')
            Escape();
        else
            unescaped += text[at++];
    if (at == text.size())
        Fail("the end of a text");
    ++at;
    return unescaped;
}

void Reader::Escape()
{
    constexpr std::string_view codes = "\"\\/nrtbf", meanings = "\"\\/\n\r\t\b\f";
    if (text.substr(at).starts_with("\\u"))
    {
        // Characters beyond the first 65536 come as two halves.
        constexpr uint32_t firstHalf = 0xd800, secondHalf = 0xdc00, pastHalves = 0xe000, broken = 0xfffd;
        auto character = Hex();
        if (character >= firstHalf && character < secondHalf && text.substr(at).starts_with("\\u"))
        {
            auto second = Hex() - secondHalf;
            character = second < 0x400 ? 0x10000 + (character - firstHalf) * 0x400 + second : broken;
        }
        return AppendCharacter(unescaped, character >= firstHalf && character < pastHalves ? broken : character);
    }
    auto code = at + 1 < text.size() ? codes.find(text[at + 1]) : codes.npos;
    if (code == codes.npos)
        Fail("an escape such as \\n");
    unescaped += meanings[code];
    at += 2;
}

/// The four digits behind "\u".
uint32_t Reader::Hex()
{
    uint32_t number = 0;
    auto digits = text.substr(at + 2, 4);
    for (char digit : digits)
    {
        auto value = std::string_view("0123456789abcdef").find(char(digit | 0x20));
        if (value == std::string_view::npos)
            Fail("four hexadecimal digits");
        number = number * 16 + uint32_t(value);
    }
    if (digits.size() < 4)
        Fail("four hexadecimal digits");
    at += 6;
    return number;
}

std::string_view Reader::Key()
{
    auto key = Text();
    Expect(':');
    return key;
}

std::string_view Reader::NumberText()
{
    Next();
    auto end = std::min(text.find_first_not_of("0123456789+-.eE", at), text.size());
    return text.substr(at, end - at);
}

void Reader::Number(Type const& type, void* value)
{
    auto number = NumberText();
    if (auto expected = StoreNumber(number, type, value); !expected.empty())
        Fail(expected);
    at += number.size();
}

void Reader::Bool(bool& value)
{
    if (TakeWord("true"))
        value = true;
    else if (TakeWord("false"))
        value = false;
    else
        Fail("true or false");
}

void Reader::Date(DateTime& value)
{
    Next();
    auto start = at;
    auto date = ParseDate(Text());
    if (!date)
    {
        at = start;
        Fail("a date such as \"2024-05-01T09:00:00\"");
    }
    value = *date;
}

void Reader::Vector(Type const& type, float* value)
{
    uint8_t count = 0;
    Items('[', ']', [&] {
        if (count == type.count)
            Fail(fmt::format("no more than {} numbers", type.count));
        if (TakeWord("null"))
            value[count] = 0;
        else
            Number(TypeOf<float>, value + count);
        ++count;
    });
    if (count < type.count)
        Fail(fmt::format("{} numbers", type.count));
}

void Reader::Record(Type const& type, void* value)
{
    // Some servers write a record without members as an empty list.
    if (Next() == '[')
        return Items('[', ']', [&] { Fail("a record"); });

    auto fields = type.fields();
    size_t next = 0;
    Items('{', '}', [&] {
        auto key = Key();
        // Keys nearly always come in the order in which they were written.
        if (next >= fields.size() || fields[next].name != key)
        {
            auto const* found = FindField(fields, key);
            if (!found)
                return Skip();
            next = size_t(found - fields.data());
        }
        auto const& field = fields[next++];
        Value(*field.type, static_cast<char*>(value) + field.offset);
    });
}

void Reader::List(Type const& type, void* list)
{
    size_t size = 0;
    type.list->resize(list, 0);
    Items('[', ']', [&] {
        type.list->resize(list, ++size);
        Value(*type.element, type.list->at(list, size - 1));
    });
}

void Reader::Map(Type const& type, void* map)
{
    type.map->clear(map);
    if (Next() == '[')
        return Items('[', ']', [&] { Fail("a map"); });

    Items('{', '}', [&] {
        if (type.key->kind == Kind::Text)
        {
            std::string key(Key());
            return Value(*type.element, type.map->insert(map, &key));
        }
        int64_t key = 0;
        if (auto expected = StoreNumber(Key(), *type.key, &key); !expected.empty())
            Fail("a key that is " + expected);
        Value(*type.element, type.map->insert(map, &key));
    });
}

void Reader::Value(Type const& type, void* value)
{
    if (Next() == 'n' && TakeWord("null"))
        return type.kind == Kind::Optional ? type.optional->reset(value) : void();

    switch (type.kind)
    {
    case Kind::Bool: return Bool(As<bool>(value));
    case Kind::Text: return void(As<std::string>(value) = Text());
    case Kind::DateTime: return Date(As<DateTime>(value));
    case Kind::Vector: return Vector(type, static_cast<float*>(value));
    case Kind::Record: return Record(type, value);
    case Kind::List: return List(type, value);
    case Kind::Map: return Map(type, value);
    case Kind::Optional: return Value(*type.element, type.optional->create(value));
    case Kind::Ref:
    case Kind::Asset: Fail("nothing: a reference to an object can't be read");
    default: Number(type, value);
    }
}

void Reader::Skip()
{
    switch (Next())
    {
    case '{': return Items('{', '}', [&] { Key(); Skip(); });
    case '[': return Items('[', ']', [&] { Skip(); });
    case '"': return void(Text());
    default:
        if (TakeWord("null") || TakeWord("true") || TakeWord("false"))
            return;
        double number = 0;
        Number(TypeOf<double>, &number);
    }
}

void Reader::End()
{
    if (Next() != '\0' || at < text.size())
        Fail("the end");
}

}

void ReadJson(Type const& type, void* value, std::string_view text)
{
    Reader reader(text);
    reader.Value(type, value);
    reader.End();
}

}
