// Reads one line of a content file from left to right, and what belongs to it in the lines below.
#pragma once

#include "platform/Fields.h"
#include "platform/content/ContentFile.h"

namespace platform {

/// Aims a reference of this type at what a path names, or at nothing for "none". False if nothing there fits.
using AimReference = std::function<bool(Type const& type, void* reference, std::string const& path)>;

class LineReader
{
public:
    LineReader(ContentFile const& file, ContentLine const& line, AimReference const* aim = nullptr);

    bool AtEnd() const { return at == text.size(); }
    /// Fails unless the line is at its end.
    void End() const;
    /// Takes this symbol if it comes next.
    bool Take(char symbol);
    bool TakeWord(std::string_view word);
    bool HasWord() const { return !PeekWord().empty(); }
    /// A word, or a text in quotes. `expected` tells the author what is missing.
    std::string Word(std::string_view expected);
    /// Gives the last word back, to be read again.
    void Return() { at = wordStart; }

    /// What a member of this type holds. At the end of a line, the lines below hold it.
    void Value(Type const& type, void* value);
    /// "name value, name value" up to the end of the line.
    void Members(FieldList fields, void* record);
    /// The same, and more of them in the lines below.
    void AllMembers(FieldList fields, void* record);

    /// Names the word that was read last.
    [[noreturn]] void Fail(std::string_view expected) const;

private:
    std::string_view PeekWord() const;
    bool HasNumber() const;
    std::string Unquoted();
    void Skip(size_t count);

    LineReader At(ContentLine const& other) const { return {file, other, aim}; }
    std::span<ContentLine const> TakeBelow() { return std::exchange(below, {}); }
    template <class Item>
    void Bracketed(char open, char close, Item item);

    void Number(Type const& type, void* value);
    void Vector(Type const& type, float* value);
    void Record(Type const& type, void* record);
    void List(Type const& type, void* list);
    void Map(Type const& type, void* map);
    void Entry(Type const& type, void* map);
    void Member(FieldList fields, void* record);

    ContentFile const& file;
    int number;
    std::span<ContentLine const> below;
    AimReference const* aim;
    std::string_view text;
    size_t at = 0;
    size_t wordStart = 0;
};

}
