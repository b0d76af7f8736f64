#include "ui/page/Page.h"

#include "platform/Browser.h"

namespace ziz {

namespace {

using enum PagePart;

struct Tag
{
    std::string name;
    std::string_view attributes;
    bool isEnd = false;

    std::string_view Attribute(std::string_view wanted) const
    {
        auto at = attributes.find(fmt::format("{}=\"", wanted));
        if (at == std::string_view::npos)
            return {};
        auto value = attributes.substr(at + wanted.size() + 2);
        return value.substr(0, value.find('"'));
    }
};

Tag ReadTag(std::string_view inside)
{
    Tag tag{.isEnd = inside.starts_with('/')};
    inside.remove_prefix(tag.isEnd);
    auto const end = std::min(inside.find_first_of(" \t\r\n/"), inside.size());
    std::ranges::transform(inside.substr(0, end), std::back_inserter(tag.name), [](char c) { return char(std::tolower(uint8_t(c))); });
    tag.attributes = inside.substr(end);
    return tag;
}

/// "&amp;" and the like.
std::string_view Entity(std::string_view name)
{
    static std::map<std::string_view, std::string_view> const known{{"amp", "&"}, {"lt", "＜"}, {"gt", "＞"}, {"quot", "\""}, {"nbsp", " "}};
    auto found = known.find(name);
    return found == known.end() ? std::string_view() : found->second;
}

constexpr size_t LongestEntity = 6;  ///< with its signs

class PageReader
{
public:
    std::vector<PageBlock> Read(std::string_view html)
    {
        while (!html.empty())
        {
            auto const open = html.starts_with('<');
            auto const end = std::min(html.find(open ? '>' : '<', open), html.size());
            if (open)
                Take(ReadTag(html.substr(1, end - 1)));
            else if (!isSilent)
                Say(html.substr(0, end));
            html.remove_prefix(std::min(end + open, html.size()));
        }
        for (auto& block : blocks)
            for (auto* text : {&block.text, &block.label})
                text->erase(text->find_last_not_of(" \n") + 1);
        std::erase_if(blocks, [](auto const& block) { return block.text.empty() && block.label.empty() && block.path.empty(); });
        return std::move(blocks);
    }

private:
    void Begin(PagePart kind)
    {
        blocks.push_back({.kind = kind});
        isLabel = false;
    }

    void Take(Tag const& tag)
    {
        static std::map<std::string_view, PagePart> const kinds{
            {"h1", Title}, {"h2", Heading}, {"h3", Heading}, {"p", Paragraph}, {"li", Entry}, {"tr", Row}, {"blockquote", Speech}, {"div", Paragraph}};
        static std::map<std::string_view, PagePart> const classes{{"from", Speaker}, {"choice", Choice}};
        if (tag.name == "title" || tag.name == "script" || tag.name == "style")
            isSilent = !tag.isEnd;
        else if (tag.name == "b")
            Text() += tag.isEnd ? "</b>" : "<b>";
        else if (tag.name == "a")
            Link(tag);
        else if (tag.name == "br")
            Text() += '\n';
        else if (tag.name == "th" || tag.name == "td")
            isLabel = tag.name == "th" && !tag.isEnd;
        else if (tag.name == "img" && tag.Attribute("class") == "banner")
        {
            Begin(Picture);
            blocks.back().path = tag.Attribute("src");
            Begin(Paragraph);
        }
        else if (auto kind = kinds.find(tag.name); kind != kinds.end())
        {
            auto const kindOfClass = classes.find(tag.Attribute("class"));
            Begin(tag.isEnd ? Paragraph : kindOfClass == classes.end() ? kind->second : kindOfClass->second);
        }
    }

    /// What leads elsewhere than to the web is text like any other.
    void Link(Tag const& tag)
    {
        if (tag.isEnd && std::exchange(isLink, false))
            Text() += "</color>";
        if (auto const address = tag.Attribute("href"); !tag.isEnd && IsWebAddress(address))
        {
            Text();
            blocks.back().path = address;
            isLink = blocks.back().kind != Choice;
            Text() += isLink ? "<color=#14788c>" : "";
        }
    }

    std::string& Text()
    {
        if (blocks.empty())
            Begin(Paragraph);
        return isLabel ? blocks.back().label : blocks.back().text;
    }

    /// Lines may end anywhere in the file.
    void Say(std::string_view words)
    {
        auto& text = Text();
        for (size_t i = 0; i < words.size(); ++i)
        {
            bool isSpace = std::string_view(" \t\r\n").find(words[i]) != std::string_view::npos;
            auto const length = words[i] == '&' ? words.substr(i, LongestEntity).find(';') : std::string_view::npos;
            if (auto entity = length == std::string_view::npos ? "" : Entity(words.substr(i + 1, length - 1)); !entity.empty())
            {
                text += entity;
                i += length;
            }
            else if (!isSpace)
                text += words[i];
            else if (!text.empty() && !std::isspace(uint8_t(text.back())))
                text += ' ';
        }
    }

    std::vector<PageBlock> blocks;
    bool isLabel = false, isSilent = false, isLink = false;
};

}

std::vector<PageBlock> ReadPage(std::string_view html)
{
    return PageReader().Read(html);
}

}
