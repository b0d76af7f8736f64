#include "utility/CommandLine.h"

#include <fstream>

namespace Extensions {

std::vector<std::string> const& CommandLineUtility::Arguments()
{
    static auto const arguments = [] {
        std::vector<std::string> all;
        std::ifstream file("/proc/self/cmdline");
        for (std::string argument; std::getline(file, argument, '\0');)
            all.push_back(argument);
        return all;
    }();
    return arguments;
}

}
