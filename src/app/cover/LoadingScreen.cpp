#include "app/cover/LoadingScreen.h"

#include "app/CanvasOrder.h"
#include "app/cover/TipsView.h"
#include "app/scene/SceneArgument.h"
#include "data/system/TutorialManager.h"
#include "platform/content/Template.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz {

namespace {

constexpr float fadeDuration = 0.25f;
constexpr double tipsSeconds = 3.5;
constexpr TweenOptions unscaled{.unscaled = true};

}

void LoadingScreen::OnCreate()
{
    cover = Cover::Make("Loading screen", CanvasOrder::Cover);
    tips = LoadTemplate<TipsView>("cover/Tips", cover->Object());
    tips->SetActive(false);
}

Task<> LoadingScreen::FadeOut()
{
    co_await cover->Show(fadeDuration);
    if (!icon)
        icon.emplace();
}

Task<> LoadingScreen::FadeIn()
{
    if (tips->Object().IsActive())
    {
        co_await RealSeconds(tipsSeconds);
        co_await FadeTo(tips->Object(), 0, fadeDuration, unscaled);
    }
    tips->SetActive(false);
    icon.reset();
    if (enableTips)
        tips->LoadNext().Forget();
    co_await cover->Hide(fadeDuration);
}

Task<> LoadingScreen::ShowTips(SceneArgument const* argument, bool isSceneBack)
{
    tips->SetActive(false);
    bool isWanted = enableTips && !isSceneBack && argument && argument->displayTips
        && TutorialManager::Instance().Step() >= TutorialStep::GachaResult;
    if (!isWanted || !tips->ShowNext())
        co_return;
    tips->Object().GetOrAdd<CanvasGroup>().alpha = 0;
    co_await FadeTo(tips->Object(), 1, fadeDuration, unscaled);
}

}
