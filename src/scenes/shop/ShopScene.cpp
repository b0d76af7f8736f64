#include "scenes/shop/ShopScene.h"

#include "platform/ui/Canvas.h"

namespace ziz {

Task<> ShopScene::Prepare(bool)
{
    SoundUtility::PlayBGM(BGMType::Shop);
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    Object().GetOrAdd<Canvas>();
    Model().view = LoadTemplate<ShopView>("shop/Shop", Object());
    Model().view->Open(Argument());
    co_return;
}

void ShopScene::Enter(bool)
{
    Model().view->Enter();
    if (Argument().onEnterCallback)
        Argument().onEnterCallback();
}

Task<> ShopScene::Leave()
{
    if (Argument().onLeaveCallback)
        Argument().onLeaveCallback();
    co_return;
}

}
