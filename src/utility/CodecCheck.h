// For developers: each codec turns a text into bytes and back, and tells the lengths of both texts, whether they are the same, and how many
// bytes lay between them: "GZip: 1:3 2:3 = True bin=23"
#pragma once

#include "Common.h"

namespace Extensions {

namespace GZip { std::string Test(std::string_view text); }
namespace Deflate { std::string Test(std::string_view text); }
namespace AES { std::string Test(std::string_view text); }
namespace Base64 { std::string Test(std::string_view text); }

}
