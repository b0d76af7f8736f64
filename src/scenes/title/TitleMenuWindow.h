#pragma once

#include "app/window/GeneralWindow.h"

namespace ziz {

/// What a player may need before he is in the game.
class TitleMenuWindow : public GeneralWindow
{
public:
    void Prepare();

private:
    Task<> OpenNotices();
    Task<> ClearCache();

    Ref<Button> informationButton, accountTransferButton, clearCacheButton, supportButton, refundButton;

    FIELDS(TitleMenuWindow, informationButton, accountTransferButton, clearCacheButton, supportButton, refundButton)
};

}
