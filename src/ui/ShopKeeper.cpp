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
        Stand(*pilot);
    else
        Stand("Contents/Character/CharaPrefabs/Chara_Shop000.png", "ピノ");
}

void ShopKeeper::Greet(ShopMessageKind greeting, ShopMessageKind smallTalk)
{
    answer = [this, smallTalk] { return LineFor(smallTalk); };
    Remark(greeting);
}

void ShopKeeper::Remark(ShopMessageKind kind)
{
    constexpr double seconds = 10;
    Say(LineFor(kind), seconds);
}

SpokenLine ShopKeeper::LineFor(ShopMessageKind kind) const
{
    auto const now = ServerClock::NetworkDate();
    auto const lines = eventId > 0 ? Master::ShopMessageMaster::GetEventMessages(now, kind, eventId) : Master::ShopMessageMaster::GetMessages(now, kind);
    auto const* line = SampleOne(lines);
    return line ? SpokenLine{line->text, line->voice} : SpokenLine();
}

}
