#include "framework/movie/MoviePlayer.h"

#include "framework/assets/ExternalResources.h"
#include "framework/sound/SoundManagement.h"
#include "platform/Clock.h"

namespace Modules {

/// Layouts name it though no code may do so.
[[maybe_unused]] static auto const& type = ComponentTypeOf<MoviePlayer>();

Task<> MoviePlayer::Play(std::string path, bool loops)
{
    Stop();
    int const number = ++played;
    auto loading = ExternalResources::LoadFile(path);
    co_await Until([&] { return loading.IsDone() || number != played; });
    if (number != played)
        co_return;
    auto const file = co_await loading;
    if (!file)
        co_return;
    try
    {
        movie = std::make_shared<MovieStream>(*file, loops);
    }
    catch (std::exception const& error)
    {
        LogError("{} can't be played: {}", path, error.what());
        co_return;
    }
    texture = nullptr;
    if (auto source = movie->Sound())
        sound = Mixer::Get().Play(std::move(source), SoundManagement::Instance().Volume(SoundType::Bgm));
    SetPaused(isPaused);

    std::weak_ptr<MovieStream> const running = movie;
    co_await Until([&] { return running.expired(); });
}

void MoviePlayer::Stop()
{
    ++played;
    movie = nullptr;
    if (auto const ended = std::exchange(sound, nullptr))
        ended->Stop();
    if (auto* image = Object().Get<RawImage>())
        image->SetEnabled(false);
}

void MoviePlayer::SetPaused(bool paused)
{
    isPaused = paused;
    if (sound)
        sound->SetPaused(paused);
}

void MoviePlayer::OnUpdate()
{
    if (!movie || isPaused)
        return;
    if (auto picture = movie->Advance(GetClock().unscaledDelta))
    {
        auto& image = Object().GetOrAdd<RawImage>();
        if (texture)
            texture->Replace(std::move(*picture));
        else
            texture = std::make_shared<Texture>(std::move(*picture));
        image.SetTexture(texture);
        image.SetEnabled(true);
    }
    if (!movie->IsOver())
        return;
    Stop();
    onFinish.Send();
}

}
