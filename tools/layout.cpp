// Draws a tree of widgets into a picture. Use: layout CONTENT PATH FILE.png [WIDTH HEIGHT]
#include "platform/Program.h"
#include "platform/SceneObject.h"
#include "platform/content/ContentFile.h"
#include "platform/content/Template.h"
#include "platform/ui/Canvas.h"

using namespace platform;

int main(int count, char** arguments)
{
    if (count != 4 && count != 6)
        return fmt::print(stderr, "Use: layout CONTENT PATH FILE.png [WIDTH HEIGHT]\n"), 2;

    glm::ivec2 const size = count == 6 ? glm::ivec2(std::atoi(arguments[4]), std::atoi(arguments[5])) : glm::ivec2(2436, 1125);
    Program program({.size = size, .offscreen = true});
    SetContentFolder(arguments[1]);
    auto& canvas = SceneTree::Persistent().Add("Canvas");
    canvas.Add<Canvas>();
    LoadTemplate(arguments[2], canvas);
    // Texts that shrink need a second look at their places.
    for (int i = 0; i < 3; ++i)
        program.RunFrame(0.02, {});
    SavePng(arguments[3], program.Screenshot());
    SceneTree::EndPersistent();
}
