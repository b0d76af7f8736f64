#include "utility/InstallationKey.h"

#include "platform/Log.h"
#include "utility/EnginePathUtility.h"
#include "utility/File.h"

namespace Extensions {

namespace {

constexpr size_t KeySize = 32;
constexpr size_t IvSize = 16;

}

AesCryptoKey InstallationKey()
{
    Path path = EnginePathUtility::GetPrivateDataPath() + "/key";
    auto stored = ReadFileIfExists(path);
    if (!stored || stored->size() != KeySize + IvSize)
    {
        if (stored)
            LogError("\"{}\" is damaged: what was stored with it is lost", path.native());
        stored = RandomBytes(KeySize + IvSize);
        ReplaceFile(path, *stored, FileAccess::Private);
    }
    return {ByteView(*stored).first(KeySize), ByteView(*stored).subspan(KeySize)};
}

}
