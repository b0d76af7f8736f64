// The pages and pictures of the operator's notices, from the game server. They stay on the device until their notice changes.
#pragma once

#include "platform/Bytes.h"
#include "platform/Task.h"
#include "platform/graphics/Sprite.h"

namespace ziz::NoticeDownloads {

/// "Html/maintenance.html", or any page by its whole address. Empty if it can't be had.
Task<Bytes> Load(std::string path);
/// "Image/Banner/event.png". None if it can't be had.
Task<std::shared_ptr<Sprite const>> LoadPicture(std::string path);

}
