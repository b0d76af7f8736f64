#include "server/Squads.h"

#include "master/character/Stamina.h"

namespace server {

namespace {

/// Null also for what new content has taken out of the game.
template <class View, class Record>
std::shared_ptr<View> ViewOf(std::shared_ptr<Record> const& record)
{
    auto view = std::make_shared<View>();
    view->Init(record);
    return view->isValid() ? view : nullptr;
}

/// None without its pilot or its ZUR.
data::rt::Unit NewUnit(std::shared_ptr<UserCharacter> const& pilot, std::shared_ptr<UserCharacter> const& supporter, std::shared_ptr<UserZur> const& zur)
{
    data::rt::Unit const unit{.character = ViewOf<data::rt::Character>(pilot),
                              .supportCharacter = ViewOf<data::rt::Character>(supporter),
                              .zur = ViewOf<data::rt::ZUR>(zur)};
    return unit.isValid() ? unit : data::rt::Unit();
}

}

Records<UserOrganize> UnitsOfSquad(PlayerData const& player, int organizeNumber, int withoutUnit)
{
    return player.userOrganizeData.Where([&](UserOrganize const& place) {
        return place.organizeNumber == organizeNumber && place.isValid() && place.unitNumber != withoutUnit;
    });
}

std::vector<int64_t> PilotsOf(Records<UserOrganize> const& units)
{
    std::vector<int64_t> pilots;
    for (auto const& unit : units)
        pilots.push_back(unit->userCharacterId);
    return pilots;
}

std::vector<int64_t> SupportersOf(Records<UserOrganize> const& units)
{
    std::vector<int64_t> supporters;
    for (auto const& unit : units)
        if (unit->supportUserCharacterId != 0)
            supporters.push_back(unit->supportUserCharacterId);
    return supporters;
}

data::rt::Squad SquadOf(PlayerData const& player, int organizeNumber)
{
    data::rt::Squad squad;
    auto const& pilots = player.userCharacterData;
    for (auto const& place : UnitsOfSquad(player, organizeNumber))
        squad[size_t(place->unitNumber - 1)] = NewUnit(pilots.getById(place->userCharacterId), pilots.getById(place->supportUserCharacterId),
                                                       player.userZurData.getById(place->userZurId));
    return squad;
}

data::rt::Unit Borrowed(RunningQuest const& quest)
{
    auto unit = NewUnit(quest.lent.pilot, quest.lent.supporter, quest.lent.zur);
    unit.staminaRate = Master::StaminaConsumptionRateMaster::GetRate(quest.lentBefore);
    unit.isLending = true;
    return unit;
}

std::array<int64_t, 4> PilotsOf(UserExpedition const& expedition)
{
    return {expedition.characterId1, expedition.characterId2, expedition.characterId3, expedition.characterId4};
}

bool IsAway(PlayerData const& player, int64_t pilot)
{
    return std::ranges::any_of(player.userExpeditionData.data, [=](auto const& expedition) {
        auto const pilots = PilotsOf(*expedition);
        return expedition->status == UserExpedition::Expedition && std::ranges::find(pilots, pilot) != pilots.end();
    });
}

}
