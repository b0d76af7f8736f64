// Shows models, their states and whole battles, and takes pictures of them.
#include "devkit/world/SampleBattle.h"
#include "platform/Program.h"

using namespace ziz;
using namespace ziz::devkit;

namespace {

constexpr glm::ivec2 Screen{1218, 562};

Camera& AddCamera()
{
    return SceneTree::Persistent().Add("Camera").Add<Camera>();
}

void TakeBattle(std::string const& stage, bool isFirst, bool isAbove, std::string const& file)
{
    Program program({.size = Screen, .offscreen = true});
    AddSampleBattle(SceneTree::Persistent().Add("Battle"), stage, isFirst);
    LookAtBattle(AddCamera(), isAbove);
    LetPass(0.2);
    program.RunFrame(0.001, {});
    SavePng(file, program.Screenshot());
    SceneTree::EndPersistent();
}

}

int main(int count, char** arguments)
{
    std::vector<std::string> words(arguments + 1, arguments + count);
    words.resize(5);
    if (words[0] == "battle")
        TakeBattle(words[1], words[2] != "second", words[3] == "above", words[4]);
}
