// Tells header bars, open lists and whoever else shows the player's records that the server has sent new ones.
#pragma once

#include "platform/Enum.h"
#include "platform/Event.h"
#include "utility/Singleton.h"

namespace ziz {

ENUM(PlayerPart, Status, Items, Characters, Zurs, Weapons, Squads, Encyclopedia, Friends, Quests, Events, Mails, Missions, Expeditions, Gachas, Shops, Adverts)

/// Several of them.
class PlayerParts
{
public:
    PlayerParts() = default;
    PlayerParts(std::initializer_list<PlayerPart> parts)
    {
        for (auto part : parts)
            Add(part);
    }

    static PlayerParts All()
    {
        PlayerParts all;
        all.bits = ~0u;
        return all;
    }

    void Add(PlayerPart part) { bits |= 1u << unsigned(part); }
    bool Has(PlayerPart part) const { return bits & 1u << unsigned(part); }
    bool IsEmpty() const { return bits == 0; }

private:
    uint32_t bits = 0;
};

/// PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) { … });
class PlayerChanges : public Extensions::Singleton<PlayerChanges>
{
public:
    /// The records and the views of the runtime model are up to date by then.
    Event<PlayerParts> onChanged;
};

}
