#include "app/Announcements.h"

#include "app/CanvasOrder.h"
#include "app/scene/SceneManager.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "data/system/TutorialManager.h"
#include "data/user/UserData.h"
#include "framework/application/ApplicationEvents.h"
#include "platform/Clock.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "utility/Scenes.h"

namespace ziz {

namespace {

/// These have the player's whole attention.
constexpr Scenes quietScenes[] = {
    Scenes::Boot, Scenes::BootInformation, Scenes::Download, Scenes::Title, Scenes::Battle, Scenes::Gacha_GachaDirection, Scenes::Gacha_GachaResult,
    Scenes::Adventure, Scenes::BattleResult_ActionPartResult, Scenes::LoginBonus_LoginBonus, Scenes::LoginBonus_LoginBonusSlot};

}

/// Whether the shown screen leaves room for them.
static bool MayBeSeen()
{
    auto& scenes = SceneManager::Instance();
    if (!UserData::Instance() || !TutorialManager::Instance().IsMissionNotificationOpen() || scenes.IsTransition())
        return false;
    return std::ranges::none_of(scenes.LoadedScenesInstances(), [](auto const& scene) {
        return scene->IsEnable() && std::ranges::count(quietScenes, scene->Identifier()) > 0;
    });
}

bool Announcements::MayInterrupt()
{
    return !Modules::ApplicationEventHandler::Instance().IsSuspended() && !DialogManager::Instance().GetFrontWindow() && MayBeSeen();
}

void Announcements::OnCreate()
{
    canvas = SceneTree::Persistent().Add("Announcements");
    canvas->Add<Canvas>().sortingOrder = CanvasOrder::Banners;
    SayAll().Forget();
}

void Announcements::Say(std::string text)
{
    if (std::ranges::count(waiting, text) == 0)
        waiting.push_back(std::move(text));
}

Task<> Announcements::SayAll()
{
    constexpr double pause = 0.5;
    while (true)
    {
        co_await RealSeconds(pause);
        if (waiting.empty() || !MayInterrupt())
            continue;
        auto text = std::move(waiting.front());
        waiting.pop_front();
        co_await Show(std::move(text));
    }
}

/// Goes by itself, by a touch, or with the screen. A window that opens meanwhile leaves it its time.
Task<> Announcements::Show(std::string text)
{
    constexpr float fadeSeconds = 0.25f;
    constexpr int bell = 6720;
    double const seconds = waiting.empty() ? 3 : 1.5;
    auto& banner = LoadTemplate("cover/Announcement", *canvas);
    banner.FindDeep("text")->Get<Text>()->SetText(std::move(text));

    Sound::Se(bell);
    constexpr TweenOptions coming{.ease = Ease::OutCubic, .unscaled = true}, going{.ease = Ease::InQuad, .unscaled = true};
    auto& look = *banner.Get<CanvasGroup>();
    look.alpha = 0;
    look.blocksTouches = false;  // until it is there, a finger means what lies below
    bool isTouched = false;
    auto const touch = banner.Get<Button>()->onClick.Subscribe([&] { isTouched = true; });
    co_await FadeTo(banner, 1, fadeSeconds, coming);
    look.blocksTouches = true;
    for (double end = GetClock().unscaledTime + seconds; GetClock().unscaledTime < end && !isTouched && MayBeSeen();)
        co_await NextFrame();
    co_await FadeTo(banner, 0, fadeSeconds, going);
    banner.Destroy();
}

}
