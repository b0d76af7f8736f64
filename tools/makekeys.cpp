// Use: makekeys FOLDER. Writes the key files that the packaged folder still lacks.
#include "framework/KeyFileManager.h"

int main(int count, char** arguments)
{
    if (count != 2)
    {
        fmt::print(stderr, "Use: makekeys FOLDER\n");
        return 2;
    }
    Modules::Crypto::KeyFileManager::CreateMissing(arguments[1]);
}
