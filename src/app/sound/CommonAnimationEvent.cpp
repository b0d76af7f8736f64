#include "app/sound/CommonAnimationEvent.h"

#include "app/sound/Sound.h"
#include "platform/content/Animator.h"

namespace ziz {

CONTENT_COMPONENT(CommonAnimationEvent)

void CommonAnimationEvent::OnWake()
{
    constexpr std::pair<std::string_view, SoundType> kinds[] = {
        {"PlaySE", SoundType::Se}, {"PlayBGM", SoundType::Bgm}, {"PlayAmbience", SoundType::Ambience},
        {"PlayJingle", SoundType::Jingle}, {"PlayVoice", SoundType::Voice}};
    auto& animator = Object().GetOrAdd<Animator>();
    for (auto const& [name, type] : kinds)
        animator.On(name).Subscribe(*this, [type](AnimationEvent const& event) { Sound::Play(type, int(event.Number())); });
    animator.On("StopBGM").Subscribe(*this, [](AnimationEvent const&) { Sound::StopBgm(); });
}

}
