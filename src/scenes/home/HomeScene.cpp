#include "scenes/home/HomeScene.h"

#include "api/LoginSequence.h"
#include "api/Tutorial.h"
#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/argument/TitleSceneArgument.h"
#include "data/system/SystemModel.h"
#include "data/system/TutorialManager.h"
#include "platform/content/Template.h"
#include "scenes/home/HomeArrival.h"
#include "scenes/shop/ShopPurchase.h"

namespace ziz {

/// It is loaded in advance, when there is no player yet.
Task<> HomeScene::Prepare(bool isSceneBack)
{
    if (Argument().requireUserLogin && !isSceneBack)
        co_await LoginSequence::UserLogin();
    co_await Tutorial::UserUpdate();
    bool const isElsewhere = co_await GoesElsewhereFirst();
    if (isElsewhere)
        co_return;
    co_await UpdateHome();
    if (!view)
        MakeView();
    view->Prepare();
    Argument().displayTips = Argument().requireUserLogin = false;
}

void HomeScene::MakeView()
{
    view = LoadTemplate<HomeView>("home/Home", Object());
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::LastResort, [this] {
        SceneManager::Instance().ClearTransitionHistory();
        SceneManager::Open<TitleSceneArgument>({}, true);
        return true;
    });
}

/// From here on, the way back leads home.
void HomeScene::Enter(bool)
{
    SceneManager::Instance().ClearTransitionHistory();
    TutorialManager::Instance().HomeEnter();
    if (!view)
        return;
    view->Enter();
    RestorePurchases().EndWith(Token()).Forget();
}

}
