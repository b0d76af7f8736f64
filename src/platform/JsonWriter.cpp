#include "platform/Json.h"

#include "platform/Number.h"

namespace platform {

namespace {

class Writer
{
public:
    Writer(std::string& text, JsonStyle style) : text(text), indented(style == JsonStyle::Indented) {}

    void Value(Type const& type, void const* value);

private:
    template <class T>
    static T const& As(void const* value) { return *static_cast<T const*>(value); }

    void Quoted(std::string_view content);
    void Float(Type const& type, void const* value, double number);
    void Vector(Type const& type, float const* value);
    void Record(Type const& type, void const* value);
    void List(Type const& type, void* list);
    void Map(Type const& type, void* map);

    void Open(char bracket)
    {
        text += bracket;
        ++depth;
        isFirst = true;
    }

    /// Before each item of a record or list.
    void NextItem()
    {
        if (!std::exchange(isFirst, false))
            text += ',';
        NewLine();
    }

    void Close(char bracket)
    {
        --depth;
        if (!std::exchange(isFirst, false))
            NewLine();
        text += bracket;
    }

    void NewLine()
    {
        if (indented)
            text.append(1, '\n').append(size_t(depth) * 2, ' ');
    }

    void Colon() { text += indented ? ": " : ":"; }

    std::string& text;
    bool indented;
    int depth = 0;
    bool isFirst = false;
};

void Writer::Quoted(std::string_view content)
{
    text += '"';
    size_t plain = 0;
    for (size_t i = 0; i < content.size(); ++i)
    {
        auto character = uint8_t(content[i]);
        if (character >= 0x20 && character != '"' && character != '\\')
            continue;

        text.append(content, plain, i - plain);
        plain = i + 1;
        switch (character)
        {
        case '"': text += "\\\""; break;
        case '\\': text += "\\\\"; break;
        case '\n': text += "\\n"; break;
        case '\r': text += "\\r"; break;
        case '\t': text += "\\t"; break;
        default: text += fmt::format("\\u{:04x}", character);
        }
    }
    text.append(content, plain);
    text += '"';
}

/// JSON has no word for a number that isn't finite.
void Writer::Float(Type const& type, void const* value, double number)
{
    if (std::isfinite(number))
        AppendNumber(text, type, value);
    else
        text += "null";
}

void Writer::Vector(Type const& type, float const* value)
{
    text += '[';
    for (uint8_t i = 0; i < type.count; ++i)
    {
        if (i > 0)
            text += ',';
        Float(TypeOf<float>, value + i, value[i]);
    }
    text += ']';
}

void Writer::Record(Type const& type, void const* value)
{
    Open('{');
    for (auto const& field : type.fields())
    {
        NextItem();
        text.append(1, '"').append(field.name).append(1, '"');
        Colon();
        Value(*field.type, static_cast<char const*>(value) + field.offset);
    }
    Close('}');
}

void Writer::List(Type const& type, void* list)
{
    Open('[');
    for (size_t i = 0, size = type.list->size(list); i < size; ++i)
    {
        NextItem();
        Value(*type.element, type.list->at(list, i));
    }
    Close(']');
}

void Writer::Map(Type const& type, void* map)
{
    Open('{');
    std::pair context{this, &type};
    type.map->each(map, &context, [](void* context, void const* key, void* value) {
        auto [writer, type] = *static_cast<std::pair<Writer*, Type const*>*>(context);
        writer->NextItem();
        if (type->key->kind == Kind::Text)
        {
            writer->Quoted(As<std::string>(key));
        }
        else
        {
            writer->text += '"';
            AppendNumber(writer->text, *type->key, key);
            writer->text += '"';
        }
        writer->Colon();
        writer->Value(*type->element, value);
    });
    Close('}');
}

void Writer::Value(Type const& type, void const* value)
{
    auto* open = const_cast<void*>(value);
    switch (type.kind)
    {
    case Kind::Bool: text += As<bool>(value) ? "true" : "false"; return;
    case Kind::Float: return Float(type, value, As<float>(value));
    case Kind::Double: return Float(type, value, As<double>(value));
    case Kind::Text: return Quoted(As<std::string>(value));
    case Kind::DateTime: return Quoted(ToStoredText(As<DateTime>(value)));
    case Kind::Vector: return Vector(type, static_cast<float const*>(value));
    case Kind::Record: return Record(type, value);
    case Kind::List: return List(type, open);
    case Kind::Map: return Map(type, open);
    case Kind::Optional:
        if (auto const* inner = type.optional->get(open))
            return Value(*type.element, inner);
        text += "null";
        return;
    case Kind::Ref:
    case Kind::Asset: throw JsonError("a reference to an object can't be written");
    default: AppendNumber(text, type, value);
    }
}

}

void WriteJson(Type const& type, void const* value, std::string& to, JsonStyle style)
{
    Writer(to, style).Value(type, value);
}

}
