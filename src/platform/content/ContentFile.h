// Text files under `content/`, read by indentation: each line owns the deeper lines that follow it.
#pragma once

#include "platform/Log.h"

namespace platform {

/// Where paths in content files begin. Set at start; "content" unless told otherwise.
void SetContentFolder(std::filesystem::path folder);
/// Where content lies that came later. It only adds to what comes with the program.
void SetAddedContentFolder(std::filesystem::path folder);
/// There, or among what was made from it: pictures lie under the same path in "assets" beside the program.
std::filesystem::path ContentPath(std::string_view path);

/// Tells the author of a content file something, but only the first time.
void WarnOnce(std::string const& text);

struct ContentLine
{
    int number = 0;
    std::string_view text;   ///< without its indentation and comment; never empty
    std::vector<ContentLine> below;
};

/// Its text names the file, the line and what was expected there.
struct ContentError : std::runtime_error
{
    using runtime_error::runtime_error;
};

class ContentFile
{
public:
    /// Null if there is no such file or it can't be read. The log then says so, and what happens instead.
    static std::unique_ptr<ContentFile const> Open(std::filesystem::path const& file, std::string_view instead);

    ContentFile(std::string name, std::string text);
    ContentFile(ContentFile const&) = delete;

    std::string const& Name() const { return name; }
    std::vector<ContentLine> const& Lines() const { return lines; }

    /// Logs what is wrong with a line instead of passing it on: the rest of the file still counts.
    template <class Read>
    void Guard(int line, Read read) const
    {
        try
        {
            read();
        }
        catch (ContentError const& error)
        {
            LogError("{}", error.what());
        }
        catch (std::exception const& error)
        {
            LogError("{}, line {}: {}", name, line, error.what());
        }
    }

    [[noreturn]] void Fail(int line, std::string_view expected, std::string_view found = {}) const;

private:
    std::string name;
    std::string text;
    std::vector<ContentLine> lines;
};

}
