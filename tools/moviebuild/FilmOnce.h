#pragma once

#include "../Store.h"

/// What `main` does in a program that films: PLAN FILE.webm. `source` is the file of that `main`.
template <class Plan>
int FilmOnce(int count, char** arguments, char const* source, void (*film)(Plan const& plan, std::string const& file))
try
{
    if (count != 3)
        throw std::runtime_error("Use: PLAN FILE.webm, in the top folder");
    std::string const plan = arguments[1], file = arguments[2];
    MakeOnce(Extensions::Sha1(ProgramText(source) + Extensions::ReadTextFile(plan)), file, [&] { film(*Plan::Load(plan), file); });
    return 0;
}
catch (std::exception const& problem)
{
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
}
