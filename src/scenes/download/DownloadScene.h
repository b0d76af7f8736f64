// A download that takes a while, with something to see meanwhile. It leads on into the game.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/DownloadSceneArgument.h"
#include "scenes/download/DownloadView.h"

namespace ziz {

class DownloadScene : public SceneBase<DownloadSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    Task<bool> StartUpdate();
    Task<> Run();

    Ref<DownloadView> downloadView;
};

}
