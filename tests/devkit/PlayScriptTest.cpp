#include "devkit/play/PlayScript.h"
#include "utility/File.h"

#include <gtest/gtest.h>

using namespace ziz::devkit;
using namespace platform;
using namespace Extensions;

TEST(PlayScript, FailsWithItsLineWhateverTheErrorIs)
{
    PlayScript::AddCommand("explode", [](PlayScript&, PlayScript::Words const&) -> Task<> { throw std::runtime_error("expected by the test"); });
    PlayScript::AddCommand("quit", [](PlayScript&, PlayScript::Words const&) -> Task<> { Program::Quit(); co_return; });
    PlayScript::AddCommand("stumble", [](PlayScript&, PlayScript::Words const&) -> Task<> { LogError("a test stumbles"); co_return; });
    Scheduler::Get().Reopen();
    auto const file = testing::TempDir() + "script.txt";

    struct { std::string_view script; bool passes; } const cases[] = {
        {"pause 0.1\n# the end", true}, {"explode", false}, {"expect \"nothing\"", false}, {"dance", false}, {"quit\npause", false}, {"wait \"nothing\" 5000", false},
        {"stumble", false}, {"error \"test stumbles\"\nstumble", true}, {"error \"test stumbles\"", false}};
    for (auto const& [script, passes] : cases)
    {
        ReplaceFile(file, script);
        Program program({.size = {64, 64}, .offscreen = true});
        EXPECT_EQ(PlayScript(program, {.file = file}).Run(), passes) << script;
    }
    Scheduler::Get().Shutdown();
}
