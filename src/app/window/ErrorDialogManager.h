// Failures after which the player can only start anew from the title.
#pragma once

#include "app/window/MessageWindow.h"

namespace ziz {

ENUM(ErrorDialogType, None, NetworkError, UpdateContents, AssetError, MasterError, BattleStartError, ViolationError)

class ErrorCodeMessageWindow : public MessageWindow
{
public:
    /// Without a code of its own it shows that of the type, if there is one.
    void Prepare(ErrorDialogType type, std::optional<std::string> errorCode);
};

namespace ErrorDialogManager {

/// One window at a time: who asks for another one gets the answer of the one that is shown.
/// When it answers ReturnTitle, the player is on his way there already.
Task<WindowResult> Open(ErrorDialogType type, std::optional<std::string> errorCode = std::nullopt);

}

}
