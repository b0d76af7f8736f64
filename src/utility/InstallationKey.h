#pragma once

#include "utility/Cipher.h"

namespace Extensions {

/// The key of everything that only this installation reads. Made at the first start; only the user may read it.
AesCryptoKey InstallationKey();

}
