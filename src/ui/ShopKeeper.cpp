#include "ui/ShopKeeper.h"

#include "app/motion/Motion.h"
#include "data/pictures/PicturePaths.h"
#include "data/system/ServerClock.h"
#include "master/character/Character.h"
#include "master/event/Event.h"
#include "platform/Clock.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(ShopKeeper)

void ShopKeeper::OnWake()
{
    touch->onClick.Subscribe(*this, [this] { Say(smallTalk); });
    bubble->onClick.Subscribe(*this, [this] { Hide(); });
    bubble->SetActive(false);
}

void ShopKeeper::Stand(int wanted)
{
    eventId = wanted;
    auto const* shop = eventId > 0 ? Master::EventShopMaster::GetByEventId(eventId) : nullptr;
    auto const* pilot = shop ? Master::CharacterMaster::GetById(shop->characterId, 1) : nullptr;
    figure->Show(pilot ? PicturePaths::Pilot(*pilot, PilotPicture::Stand) : "Contents/Character/CharaPrefabs/Chara_Shop000.png");
    name->SetText(pilot ? pilot->Name() : "ピノ");
}

void ShopKeeper::Say(ShopMessageKind kind)
{
    constexpr double seconds = 10;
    auto const now = ServerClock::NetworkDate();
    auto const lines = eventId > 0 ? Master::ShopMessageMaster::GetEventMessages(now, kind, eventId) : Master::ShopMessageMaster::GetMessages(now, kind);
    auto const* line = SampleOne(lines);
    Hide();
    if (!line)
        return;
    if (line->voice)
        voice = Sound::Voice(line->voice);
    hideAt = GetClock().unscaledTime + seconds;
    text->SetText(line->text);
    bubble->SetActive(true);
    Motion::EnterCell(bubble->Object(), 0);
}

void ShopKeeper::OnUpdate()
{
    figure->isTalking = bool(voice);
    if (hideAt > 0 && !voice && GetClock().unscaledTime >= hideAt)
        Hide();
}

void ShopKeeper::Hide()
{
    if (voice)
        voice->Stop();
    voice = nullptr;
    hideAt = 0;
    bubble->SetActive(false);
}

}
