#include "scenes/boot_information/BootInformationScene.h"

#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/UntilCalm.h"
#include "app/scene/argument/HomeSceneArgument.h"
#include "platform/content/Template.h"

namespace ziz {

Task<> BootInformationScene::Prepare(bool)
{
    informationView = LoadTemplate<BootInformationView>("boot_information/BootInformation", Object());
    informationView->onDone.Subscribe(*this, [this] { GoOn().EndWith(Token()).Forget(); });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [this] {
        informationView->Close();
        return true;
    });
    return informationView->Prepare();
}

/// Without an advert this screen is still being opened by then.
Task<> BootInformationScene::GoOn()
{
    co_await UntilCalm();
    HomeSceneArgument home;
    home.displayTips = true;
    SceneManager::Open(std::move(home));
}

}
