#include "utility/CommandLine.h"
#include "utility/File.h"
#include "utility/Process.h"

#include <gtest/gtest.h>

#include <fstream>
#include <thread>

using namespace Extensions;
using namespace std::chrono_literals;

namespace {

ProcessExecute Shell(std::string script)
{
    return ProcessExecute("sh", {"-c", std::move(script)});
}

}

TEST(Process, GivesItsExitCodeAndAllItsOutput)
{
    auto result = Shell("echo one; echo two; echo three >&2; exit 3").Start();
    EXPECT_EQ(result.ExitCode, 3);
    EXPECT_EQ(result.Output, "one\ntwo\n");
    EXPECT_EQ(result.Error, "three\n");

    EXPECT_EQ(Shell("head -c 1000000 /dev/zero").Start().Output.size(), 1'000'000u);
    EXPECT_EQ(ProcessExecute("printf", {"%s", "$HOME; a \"b\""}).Start().Output, "$HOME; a \"b\"");

    auto process = ProcessExecute("pwd");
    process.WorkingDirectory = "/usr";
    EXPECT_EQ(process.Start().Output, "/usr\n");
}

TEST(Process, TellsWhyItFailed)
{
    auto missing = ProcessExecute("no-such-program").Start();
    EXPECT_EQ(missing.ExitCode, 1);
    EXPECT_NE(missing.Error.find("no-such-program"), std::string::npos);
}

TEST(Process, IsEndedWithAllItStartedWhenItsTimeIsUp)
{
    auto const idFile = testing::TempDir() + "child.txt";
    auto process = Shell("sleep 60 & echo $! > " + idFile + "; wait");
    process.TimeOut = 300ms;
    auto result = process.Start();
    EXPECT_EQ(result.ExitCode, 1);
    EXPECT_NE(result.Error.find("300 ms"), std::string::npos);

    auto isRunning = [id = ReadTextFile(idFile)] {
        std::ifstream status(fmt::format("/proc/{}/stat", Trim(id)));
        std::string number, name, state;
        return status >> number >> name >> state && state != "Z";
    };
    for (int i = 0; i < 500 && isRunning(); ++i)
        std::this_thread::sleep_for(10ms);
    EXPECT_FALSE(isRunning());
}

TEST(CommandLine, GivesTheValueAfterALabel)
{
    std::vector<std::string> const arguments{"app", "-level", "5", "-name"};
    EXPECT_EQ(CommandLineUtility::Get("-level", 1, arguments), 5);
    EXPECT_EQ(CommandLineUtility::Get("-other", 1, arguments), 1);
    EXPECT_EQ(CommandLineUtility::Get<std::string>("-name", "none", arguments), "none");
    EXPECT_THROW(CommandLineUtility::Get("-level", DateTime(), arguments), std::invalid_argument);
    EXPECT_TRUE(CommandLineUtility::Arguments().at(0).ends_with("utility-tests"));
}
