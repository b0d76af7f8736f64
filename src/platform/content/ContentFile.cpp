#include "platform/content/ContentFile.h"

#include <fstream>
#include <set>

namespace platform {

namespace {

std::filesystem::path contentFolder = "content", addedFolder;

/// Up to a "#" with a space behind it, outside of quotes: "#ff0000" is a colour.
std::string_view WithoutComment(std::string_view line)
{
    bool isQuoted = false;
    for (size_t i = 0; i < line.size(); ++i)
    {
        if (line[i] == '"' && (i == 0 || line[i - 1] != '\\'))
            isQuoted = !isQuoted;
        if (line[i] == '#' && !isQuoted && (i + 1 == line.size() || line[i + 1] == ' '))
            return line.substr(0, i);
    }
    return line;
}

std::string_view Trimmed(std::string_view line)
{
    auto last = line.find_last_not_of(" \t\r");
    return line.substr(0, last + 1);
}

}

void SetContentFolder(std::filesystem::path folder)
{
    contentFolder = std::move(folder);
}

void SetAddedContentFolder(std::filesystem::path folder)
{
    addedFolder = std::move(folder);
}

std::filesystem::path ContentPath(std::string_view path)
{
    static auto const made = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    auto file = contentFolder / path;
    if (exists(file))
        return file;
    if (auto picture = made / path; exists(picture))
        return picture;
    auto added = addedFolder / path;
    return !addedFolder.empty() && exists(added) ? added : file;
}

void WarnOnce(std::string const& text)
{
    static std::set<std::string> told;
    if (told.insert(text).second)
        WriteLog(LogType::Warning, text);
}

std::unique_ptr<ContentFile const> ContentFile::Open(std::filesystem::path const& file, std::string_view instead)
{
    auto below = file.lexically_relative(contentFolder);
    auto name = (below.empty() ? file : below).generic_string();
    std::ifstream stream(file, std::ios::binary);
    if (!stream)
    {
        LogWarning("There is no {}: {}", name, instead);
        return nullptr;
    }
    try
    {
        return std::make_unique<ContentFile const>(name, std::string(std::istreambuf_iterator<char>(stream), {}));
    }
    catch (ContentError const& error)
    {
        LogError("{}: {}", error.what(), instead);
        return nullptr;
    }
}

ContentFile::ContentFile(std::string name, std::string content) : name(std::move(name)), text(std::move(content))
{
    struct Open
    {
        size_t indent;
        std::vector<ContentLine>* lines;
    };
    std::vector<Open> open;

    int number = 0;
    for (size_t at = 0; at < text.size();)
    {
        auto end = std::min(text.find('\n', at), text.size());
        auto line = Trimmed(WithoutComment(std::string_view(text).substr(at, end - at)));
        at = end + 1;
        ++number;

        auto indent = line.find_first_not_of(' ');
        if (indent == line.npos)
            continue;
        if (line[indent] == '\t')
            Fail(number, "spaces, not tabs, before the line");

        auto last = indent;
        for (; !open.empty() && open.back().indent >= indent; open.pop_back())
            last = open.back().indent;
        if (last != indent)
            Fail(number, "the indentation of a line above");
        auto& siblings = open.empty() ? lines : *open.back().lines;
        auto& added = siblings.emplace_back(ContentLine{number, line.substr(indent), {}});
        open.push_back({indent, &added.below});
    }
}

void ContentFile::Fail(int line, std::string_view expected, std::string_view found) const
{
    auto instead = found.empty() ? std::string() : fmt::format(" instead of \"{}\"", found);
    throw ContentError(fmt::format("{}, line {}: expected {}{}", name, line, expected, instead));
}

}
