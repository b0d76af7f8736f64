#include "ui/movie/MovieScreen.h"

#include "app/CanvasOrder.h"
#include "app/backkey/BackKeyManager.h"
#include "app/sound/Sound.h"
#include "framework/movie/MoviePlayer.h"
#include "platform/content/Tween.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/TouchEvents.h"

namespace ziz {

namespace {

/// Stops the music as long as it lives.
class Silence
{
public:
    Silence() { Sound::StopBgm(); }
    Silence(Silence const&) = delete;
    ~Silence()
    {
        if (stopped)
            Sound::Bgm(*stopped);
    }

private:
    std::optional<Modules::Cue> const stopped = Sound::PresentBgm();
};

/// Everything of the movie, which ends with this object.
class Screen
{
public:
    Screen()
    {
        object.Add<Canvas>().sortingOrder = CanvasOrder::Movie;
        object.Add<CanvasGroup>().alpha = 0;
        auto& dark = object.AddChild("dark").Add<Image>();
        dark.rect.FillParent();
        dark.SetColor({0, 0, 0, 1});
        auto& picture = object.AddChild("picture").Add<RawImage>();
        picture.rect.FillParent();
        picture.SetEnabled(false);
        picture.SetTouchable(false);
        player = picture.Object().Add<MoviePlayer>();
    }
    Screen(Screen const&) = delete;
    ~Screen() { object.Destroy(); }

    SceneObject& object = SceneTree::Persistent().Add("Movie");
    Ref<MoviePlayer> player;
};

}

Task<> PlayOnScreen(std::string movie)
{
    constexpr float fadeSeconds = 0.5f;
    Silence silence;
    bool isSkipped = false;
    Screen screen;
    screen.player->SetPaused(true);
    auto const playing = screen.player->Play(std::move(movie));
    co_await FadeTo(screen.object, 1, fadeSeconds);
    auto& touch = screen.object.Find("dark")->Add<TouchEvents>();
    touch.onClick.Subscribe(*screen.player, [&isSkipped](PointerEvent const&) { isSkipped = true; });
    BackKeyManager::Instance().SetHandler(*screen.player, BackKeyOrder::AboveWindows, [&isSkipped] { return isSkipped = true; });
    screen.player->SetPaused(false);
    co_await Until([&] { return isSkipped || playing.IsDone(); });
    co_await FadeTo(screen.player->Object(), 0, fadeSeconds);  // it plays on meanwhile
    co_await FadeTo(screen.object, 0, fadeSeconds);
}

}
