#include "utility/FileUtility.h"

#include "utility/Descriptor.h"
#include "utility/File.h"
#include "utility/Hash.h"

#include <fcntl.h>
#include <sys/file.h>

namespace Extensions::FileUtility {

bool IsFileLocked(std::string const& path)
{
    Descriptor file(open(path.c_str(), O_RDWR | O_CLOEXEC));
    if (file < 0)
        return errno == ETXTBSY;
    return flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

std::string GetHash(std::string const& path)
{
    return Sha256(MappedFile(path));
}

std::string GetCRC(std::string const& path)
{
    return Crc32(MappedFile(path));
}

}
