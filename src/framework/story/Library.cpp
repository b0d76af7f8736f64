#include "framework/story/Library.h"

namespace Modules::Story {

std::vector<std::string> AllStories()
{
    std::vector<std::string> names;
    auto folder = ContentPath("story");
    for (auto const& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".txt" && entry.path().filename() != "words.txt")
            names.push_back(entry.path().lexically_relative(folder).replace_extension().generic_string());
    std::ranges::sort(names);
    return names;
}

}
