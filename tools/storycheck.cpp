// Use: storycheck CONTENT. Names each line of a story that a player would stumble over, and fails if there is one.
#include "framework/story/Library.h"
#include "framework/story/Vocabulary.h"

using namespace Modules::Story;

int main(int count, char** arguments)
{
    if (count != 2)
    {
        fmt::print(stderr, "Use: storycheck CONTENT\n");
        return 2;
    }
    platform::SetContentFolder(arguments[1]);

    size_t errors = 0;
    for (auto const& name : AllStories())
    {
        auto const file = platform::ContentFile::Open(platform::ContentPath("story/" + name + ".txt"), "it can't be checked");
        if (!file)
            ++errors;
        else
            for (auto const& error : Vocabulary::Get().Check(Script::Read(*file)))
                fmt::print(stderr, "{}\n", error), ++errors;
    }
    return errors != 0;
}
