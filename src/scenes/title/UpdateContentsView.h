// Brings tables and content up to date at the title: asks the player before a large download, and shows how far it is.
#pragma once

#include "app/start/ContentsUpdateManager.h"

namespace ziz::UpdateContentsView {

/// False if the player stays on the title, or if a screen of its own has taken over what is left to do.
Task<bool> UpdateContents();

/// What failed, after which the title begins anew.
Task<> TellFailure(UpdateResultStatus status = UpdateResultStatus::AssetError);

/// Larger downloads have a screen of their own.
inline int64_t LargeDownloadSize = 50 * 1024 * 1024;

}
