#include "server/QuestSquads.h"

#include "data/quest/SortieSquads.h"
#include "data/quest/SquadRules.h"
#include "server/Refusal.h"

namespace server {

void Borrow(Player& player, int64_t lender, int64_t pilotId, int64_t zurId)
{
    auto& quest = player.data.runningQuest;
    if (lender == 0 || quest.lent.lender == lender)
        return;
    if (lender == player.id)
        throw Refusal(Code::Malformed, "nobody borrows from himself");
    auto const owner = player.game.players.Get(lender);
    auto const& status = owner->userStatusData;
    auto pilot = owner->userCharacterData.getById(pilotId);
    auto zur = owner->userZurData.getById(zurId);
    if (!pilot || !zur)  // he has them no more: he may have changed his unit since he was shown
    {
        pilot = owner->userCharacterData.getById(status.unitCharacterId);
        zur = owner->userZurData.getById(status.unitZurId);
    }
    if (!pilot || !zur)
        throw Refusal(Code::Malformed, "this player lends no unit");
    auto& follows = player.game.follows;
    quest.lent = {.lender = lender,
                  .isFriends = follows.Find(player.id, lender) && follows.Find(lender, player.id),
                  .pilot = pilot,
                  .supporter = pilot->id == status.unitCharacterId ? owner->userCharacterData.getById(status.unitSupportCharacterId) : nullptr,
                  .zur = zur,
                  .weapon = owner->userWeaponData.getById(zur->userWeaponId)};
    ++player.data.userStatusData.followUseCount;
}

bool MayGo(PlayerData const& player, QuestStage const& stage, std::span<data::rt::Squad const> squads)
{
    auto const rules = data::rt::RulesOf(stage.type, stage.id);
    auto const isAway = [&](auto const& pilot) { return pilot && IsAway(player, pilot->Id()); };
    auto const mayGo = [&](data::rt::Squad const& squad) {
        return data::rt::HasUnits(squad) && !data::rt::IsOnlyLent(squad) && !data::rt::IsBarred(rules, squad) &&
               !data::rt::StopSortie(data::rt::FaultsOf(squad, rules.gate)) &&
               std::ranges::none_of(squad, [&](auto const& unit) { return isAway(unit.character) || isAway(unit.supportCharacter); });
    };
    bool const areApart = squads.size() < 2 || std::ranges::none_of(data::rt::SharedWith(squads[0], squads[1]), std::identity());
    return !squads.empty() && areApart && std::ranges::all_of(squads, mayGo);
}

/// The request doesn't tell where a borrowed unit goes: somewhere it must fit.
static bool HasPlaceFor(data::rt::Unit const& borrowed, PlayerData const& player, QuestStage const& stage, std::vector<data::rt::Squad> squads)
{
    for (auto& squad : squads)
        for (auto& place : squad)
        {
            auto const own = std::exchange(place, borrowed);
            if (MayGo(player, stage, squads))
                return true;
            place = own;
        }
    return false;
}

void CheckSquads(PlayerData const& player, QuestStage const& stage)
{
    auto const& quest = player.runningQuest;
    std::vector<data::rt::Squad> squads;
    for (int const number : quest.squads | std::views::take(stage.isOnMap ? 2 : 1))
        if (number != 0)
            squads.push_back(SquadOf(player, number));
    if (!(quest.lent.lender ? HasPlaceFor(Borrowed(quest), player, stage, std::move(squads)) : MayGo(player, stage, squads)))
        throw Refusal(Code::Malformed, "these squads can't go there");
}

}
