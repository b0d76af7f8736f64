#include "ui/ShopKeeper.h"

#include "data/system/ServerClock.h"
#include "master/event/Event.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(ShopKeeper)

void ShopKeeper::Keep(int wanted)
{
    eventId = wanted;
    auto const* shop = eventId > 0 ? Master::EventShopMaster::GetByEventId(eventId) : nullptr;
    if (auto const* pilot = shop ? Master::CharacterMaster::GetById(shop->characterId, 1) : nullptr)
        Stand(*pilot, {shop->characterPosition, shop->characterScale});
    else
        Stand("Contents/Character/CharaPrefabs/Chara_Shop000.png", "ピノ");
}

void ShopKeeper::Touch()
{
    onTouch.Send();
    Remark(smallTalk);
}

void ShopKeeper::Remark(ShopMessageKind kind)
{
    constexpr double seconds = 10;
    Say(LineFor(kind), seconds);
}

/// He doesn't say the same twice running, unless that is all he has to say, or nothing fits.
SpokenLine ShopKeeper::LineFor(ShopMessageKind kind)
{
    auto const now = ServerClock::NetworkDate();
    auto lines = eventId > 0 ? Master::ShopMessageMaster::GetEventMessages(now, kind, eventId) : Master::ShopMessageMaster::GetMessages(now, kind);
    std::erase_if(lines, [this](auto const* line) { return line->id == lastLine; });
    auto const* line = SampleOne(lines, Master::ShopMessageMaster::GetById(lastLine));
    if (!line)
        return {kind == ShopMessageKind::Welcome ? "いらっしゃいませ" : ""};
    lastLine = line->id;
    return {line->text, line->voice};
}

}
