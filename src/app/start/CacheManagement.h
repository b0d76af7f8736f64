// Everything that was downloaded can come again.
#pragma once

namespace ziz::CacheManagement {

/// Deletes tables, content and cached files. The player's settings stay.
void DeleteAll();

}
