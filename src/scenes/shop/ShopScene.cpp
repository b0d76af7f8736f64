#include "scenes/shop/ShopScene.h"

#include "api/PhoneStore.h"
#include "app/window/ErrorDialogManager.h"

namespace ziz {

Task<> ShopScene::Prepare(bool)
{
    bool const isStoreOpen = co_await PhoneStore::Instance().InitializeStart();
    if (!isStoreOpen)
    {
        std::string const code = "600-0002";
        co_await ErrorDialogManager::Open(ErrorDialogType::NetworkError, code);
        co_return;
    }
    SoundUtility::PlayBGM(BGMType::Shop);
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    Model().view = LoadTemplate<ShopView>("shop/Shop", Object());
    Model().view->Open(Argument());
}

void ShopScene::Enter(bool)
{
    if (Model().view)
        Model().view->Enter();
    if (Argument().onEnterCallback)
        Argument().onEnterCallback();
}

Task<> ShopScene::Leave()
{
    if (Model().view)
        Model().view->Leave();
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
