// Adverts that fill the screen one after the other, before home.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/BootInformationSceneArgument.h"
#include "scenes/boot_information/BootInformationView.h"

namespace ziz {

class BootInformationScene : public SceneBase<BootInformationSceneArgument>
{
public:
    /// Play scripts see adverts only if they ask for them.
    static inline bool isWanted = true;

    Task<> Prepare(bool isSceneBack) override;

private:
    Task<> GoOn();

    Ref<BootInformationView> informationView;
};

}
