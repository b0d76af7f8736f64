#include "app/MissionBanners.h"

#include "api/Api.h"
#include "api/ItemApi.h"
#include "app/CanvasOrder.h"
#include "app/motion/Motion.h"
#include "app/scene/SceneManager.h"
#include "app/sound/Sound.h"
#include "app/window/DialogManager.h"
#include "data/system/TutorialManager.h"
#include "data/user/UserData.h"
#include "master/text/Mission.h"
#include "platform/Clock.h"
#include "platform/content/Template.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"

namespace ziz {

namespace {

/// These have the player's whole attention.
constexpr Scenes quietScenes[] = {
    Scenes::Boot, Scenes::BootInformation, Scenes::Download, Scenes::Title, Scenes::Battle, Scenes::Gacha_GachaDirection, Scenes::Gacha_GachaResult,
    Scenes::Adventure, Scenes::BackgroundRepeat, Scenes::BattleResult_ActionPartResult,
    Scenes::LoginBonus_LoginBonus, Scenes::LoginBonus_LoginBonusSlot};

bool MayShow()
{
    auto& scenes = SceneManager::Instance();
    if (!UserData::Instance() || !TutorialManager::Instance().IsOrganized() || scenes.IsTransition() || DialogManager::Instance().GetFrontWindow())
        return false;
    return std::ranges::none_of(scenes.LoadedScenesInstances(), [](auto const& scene) {
        return scene->IsEnable() && std::ranges::count(quietScenes, scene->Identifier()) > 0;
    });
}

}

void MissionBanners::OnCreate()
{
    auto& object = SceneTree::Persistent().Add("Missions");
    object.Add<Canvas>().sortingOrder = CanvasOrder::Banners;
    canvas = object;
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) { isChanged |= changed.Has(PlayerPart::Missions); });
    Watch().Forget();
}

Task<> MissionBanners::Watch()
{
    constexpr double pause = 0.5;
    while (true)
    {
        co_await RealSeconds(pause);
        if (!MayShow())
            continue;
        if (std::exchange(isChanged, false))
            FindAchieved();
        if (waiting.empty())
            continue;
        auto text = std::move(waiting.front());
        waiting.pop_front();
        co_await Show(std::move(text));
    }
}

void MissionBanners::FindAchieved()
{
    std::vector<int> told;
    for (auto const& mission : UserData::Instance()->userMissionData.data)
    {
        auto const* row = Master::MissionMaster::GetById(mission->missionId);
        if (!row || mission->isNotified || mission->achievementValue < row->targetValue)
            continue;
        if (auto text = fmt::format("Mission {}", row->title); std::ranges::count(waiting, text) == 0)
            waiting.push_back(std::move(text));
        told.push_back(row->id);
    }
    if (!told.empty())
        Api<ItemApi>().MissionUpdateNotified(std::move(told)).Forget();
}

/// Goes by itself, with a touch and with the screen.
Task<> MissionBanners::Show(std::string text)
{
    constexpr float fadeSeconds = 0.25f;
    constexpr int achieved = 6720;
    double const seconds = waiting.empty() ? 3 : 1.5;
    auto& banner = LoadTemplate("cover/MissionBanner", *canvas);
    banner.FindDeep("text")->Get<Text>()->SetText(std::move(text));
    bool isTouched = false;
    banner.Get<Button>()->onClick.Subscribe(*this, [&] { isTouched = true; });

    Sound::Se(achieved);
    constexpr TweenOptions coming{.ease = Ease::OutCubic, .unscaled = true}, going{.ease = Ease::InQuad, .unscaled = true};
    banner.Get<CanvasGroup>()->alpha = 0;
    co_await FadeTo(banner, 1, fadeSeconds, coming);
    for (double end = GetClock().unscaledTime + seconds; GetClock().unscaledTime < end && !isTouched && MayShow();)
        co_await NextFrame();
    co_await FadeTo(banner, 0, fadeSeconds, going);
    banner.Destroy();
}

}
