#include "platform/content/LineReader.h"

#include "platform/Number.h"
#include "platform/SceneObject.h"
#include "platform/graphics/Color.h"

namespace platform {

LineReader::LineReader(ContentFile const& file, ContentLine const& line, AimReference const* aim)
    : file(file), number(line.number), below(line.below), aim(aim), text(line.text)
{
}

void LineReader::Fail(std::string_view expected) const
{
    file.Fail(number, expected, text.substr(wordStart));
}

void LineReader::End() const
{
    if (!AtEnd())
        file.Fail(number, "\",\" or the end of the line", text.substr(at));
}

void LineReader::Skip(size_t count)
{
    at = std::min(text.find_first_not_of(' ', at + count), text.size());
}

bool LineReader::Take(char symbol)
{
    if (AtEnd() || text[at] != symbol)
        return false;
    wordStart = at;
    Skip(1);
    return true;
}

bool LineReader::TakeWord(std::string_view word)
{
    if (PeekWord() != word)
        return false;
    Word({});
    return true;
}

std::string_view LineReader::PeekWord() const
{
    return text.substr(at, text.find_first_of(" ,[]{}", at) - at);
}

bool LineReader::HasNumber() const
{
    return !AtEnd() && std::string_view("0123456789+-.").find(text[at]) != std::string_view::npos;
}

std::string LineReader::Word(std::string_view expected)
{
    wordStart = at;
    if (!AtEnd() && text[at] == '"')
        return Unquoted();

    std::string word(PeekWord());
    if (word.empty())
        Fail(expected);
    Skip(word.size());
    return word;
}

std::string LineReader::Unquoted()
{
    std::string content;
    size_t i = at + 1;
    for (; i < text.size() && text[i] != '"'; ++i)
        if (text[i] != '\\')
            content += text[i];
        else if (++i < text.size())
            content += text[i] == 'n' ? '\n' : text[i];
    if (i >= text.size())
        Fail("a closing quote");
    Skip(i + 1 - at);
    return content;
}

void LineReader::Value(Type const& type, void* value)
{
    bool canBeNone = type.kind == Kind::Optional || type.kind == Kind::Asset;
    bool isNone = canBeNone && TakeWord("none");

    switch (type.kind)
    {
    case Kind::Bool:
    {
        if (!HasWord())
        {
            *static_cast<bool*>(value) = true;
            return;
        }
        auto word = Word("true or false");
        if (word != "true" && word != "false")
            Fail("true or false");
        *static_cast<bool*>(value) = word == "true";
        return;
    }
    case Kind::Text:
        *static_cast<std::string*>(value) = Word("a text");
        return;
    case Kind::DateTime:
        if (auto date = ParseDate(Word("a date")))
            *static_cast<DateTime*>(value) = *date;
        else
            Fail("a date such as \"2024/5/1 9:00\"");
        return;
    case Kind::Vector: return Vector(type, static_cast<float*>(value));
    case Kind::Record: return Record(type, value);
    case Kind::List: return List(type, value);
    case Kind::Map: return Map(type, value);
    case Kind::Optional: return isNone ? type.optional->reset(value) : Value(*type.element, type.optional->create(value));
    case Kind::Asset: return isNone ? type.asset->reset(value) : type.asset->load(value, ContentPath(Word("the path of a file")));
    case Kind::Ref:
        if (auto path = Word("a path to an object, or none"); !aim || !(*aim)(type, value, path))
            Fail("a path to an object that fits, or none,");
        return;
    default: return Number(type, value);
    }
}

void LineReader::Number(Type const& type, void* value)
{
    auto word = Word("a number");
    if (auto named = std::ranges::find(type.names, word, &ValueName::name); named != type.names.end())
        word = fmt::to_string(named->value);
    if (auto expected = StoreNumber(word, type, value); !expected.empty())
        Fail(expected);
}

/// Numbers, one number for all of them, or a colour and its alpha.
void LineReader::Vector(Type const& type, float* value)
{
    if (auto color = type.count == 4 ? ParseColor(PeekWord()) : std::nullopt)
    {
        Word({});
        std::memcpy(value, &*color, sizeof(*color));
        if (HasNumber())
            Number(TypeOf<float>, value + 3);
        return;
    }
    uint8_t count = 0;
    for (; count < type.count && HasNumber(); ++count)
        Number(TypeOf<float>, value + count);
    bool isFlat = type.count == 3 && count == 2;    // a place in the plane: its depth stays
    if (count == 1)
        std::fill_n(value, type.count, value[0]);
    else if (count < type.count && !isFlat)
    {
        wordStart = at;
        Fail(fmt::format("{} numbers{}", type.count, type.count == 4 ? " or a colour" : ""));
    }
}

/// Calls `item` for each part between the brackets. False if there are none: the lines below hold the parts.
template <class Item>
void LineReader::Bracketed(char open, char close, Item item)
{
    if (!Take(open))
        Fail(fmt::format("\"{}\", or nothing and more in the lines below,", open));
    if (Take(close))
        return;
    do
        item();
    while (Take(','));
    if (!Take(close))
        file.Fail(number, fmt::format("\",\" or \"{}\"", close), text.substr(at));
}

void LineReader::Record(Type const& type, void* record)
{
    if (!AtEnd())
        return Bracketed('{', '}', [&] { Member(type.fields(), record); });
    for (auto const& line : TakeBelow())
        At(line).AllMembers(type.fields(), record);
}

void LineReader::List(Type const& type, void* list)
{
    size_t size = 0;
    type.list->resize(list, 0);
    auto next = [&] {
        type.list->resize(list, ++size);
        return type.list->at(list, size - 1);
    };

    if (!AtEnd() && text[at] == '[')
        return Bracketed('[', ']', [&] { Value(*type.element, next()); });
    if (!AtEnd())
    {
        while (HasWord())
            Value(*type.element, next());
        return;
    }
    for (auto const& line : TakeBelow())
    {
        auto reader = At(line);
        if (type.element->kind == Kind::Record)
            reader.AllMembers(type.element->fields(), next());
        else
            reader.Value(*type.element, next()), reader.End();
    }
}

void LineReader::Map(Type const& type, void* map)
{
    type.map->clear(map);
    if (!AtEnd())
        return Bracketed('{', '}', [&] { Entry(type, map); });
    for (auto const& line : TakeBelow())
    {
        auto reader = At(line);
        reader.Entry(type, map);
        reader.End();
    }
}

void LineReader::Entry(Type const& type, void* map)
{
    if (type.key->kind == Kind::Text)
    {
        auto key = Word("a key");
        return Value(*type.element, type.map->insert(map, &key));
    }
    int64_t key = 0;
    Number(*type.key, &key);
    Value(*type.element, type.map->insert(map, &key));
}

void LineReader::Member(FieldList fields, void* record)
{
    auto name = Word("a name");
    auto const* field = FindField(fields, name);
    if (!field)
    {
        std::vector<std::string_view> names(fields.size());
        std::ranges::transform(fields, names.begin(), &Field::name);
        Fail(names.empty() ? "nothing" : fmt::format("one of {}", fmt::join(names, ", ")));
    }
    Value(*field->type, static_cast<char*>(record) + field->offset);
}

void LineReader::Members(FieldList fields, void* record)
{
    if (!AtEnd())
        do
            Member(fields, record);
        while (Take(','));
    End();
}

void LineReader::AllMembers(FieldList fields, void* record)
{
    file.Guard(number, [&] { Members(fields, record); });
    for (auto const& line : TakeBelow())
        At(line).AllMembers(fields, record);
}

}
