// Reads the simple HTML of notices and terms: what stands below each other, and nothing of where it stands.
#pragma once

#include "platform/Enum.h"

namespace ziz {

/// A `Choice` is a link that stands for itself, as a button does.
ENUM(PagePart, Title, Heading, Paragraph, Speaker, Speech, Entry, Row, Picture, Choice)

struct PageBlock
{
    PagePart kind = PagePart::Paragraph;
    std::string text;   ///< with the tags that Text knows
    std::string label;  ///< of a table's row
    std::string path;   ///< of a picture, or where a touch leads on the web

    bool operator==(PageBlock const&) const = default;
};

/// Whatever is not known counts as text without its tag; nothing is run or followed.
std::vector<PageBlock> ReadPage(std::string_view html);

}
