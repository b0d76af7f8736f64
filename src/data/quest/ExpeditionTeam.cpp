#include "data/quest/ExpeditionTeam.h"

#include "data/quest/CampaignData.h"
#include "data/runtime/RuntimeData.h"

namespace data::rt {

namespace {

using Pilot = std::shared_ptr<Character>;

std::vector<Pilot> FreePilots(int requiredLevel)
{
    auto const away = Travellers();
    std::vector<Pilot> free;
    for (auto const& pilot : RuntimeData::Instance()->characters)
        if (pilot->Level() >= requiredLevel && !away.contains(pilot->Id()))
            free.push_back(pilot);
    return free;
}

bool HasNoLimit(Pilot const& pilot) { return pilot->ExceedLimitStage() == pilot->exceedLimitStageMax(); }

/// Of those whose limits are all broken, only the number counts.
auto Worth(Pilot const& pilot)
{
    int const stage = pilot->ExceedLimitStage(), number = pilot->CharacterId();
    return HasNoLimit(pilot) ? std::tuple(true, Rarity(), 0, 0, number)
                             : std::tuple(false, pilot->MasterRow().rarity, pilot->Level(), stage, number);
}

/// What is still asked for; `count` is how many more must match, or may.
struct Wish
{
    Master::OrganizeConditionRecord alone;
    int count = 0;
    bool isLimit = false;

    bool IsMatchedBy(Pilot const& pilot) const { return IsMetByPilots(alone, {&pilot, 1}); }
};

Wish WishFrom(Master::OrganizeConditionRecord const& condition)
{
    constexpr int atMost = 1, atLeast = 2;
    Wish wish{condition, condition.conditionValue2, condition.conditionValue4 == atMost};
    wish.alone.conditionValue2 = 1;
    wish.alone.conditionValue4 = atLeast;
    return wish;
}

/// How many wishes he helps with; -1 if he can't come.
int Help(std::vector<Wish> const& wishes, Pilot const& pilot)
{
    int help = 0;
    for (auto const& wish : wishes)
        if (wish.IsMatchedBy(pilot))
        {
            if (wish.isLimit && wish.count <= 0)
                return -1;
            help += !wish.isLimit && wish.count > 0;
        }
    return help;
}

/// Whoever helps goes before the others, and in both cases last if all his limits are broken.
auto Fitness(std::vector<Wish> const& wishes, Pilot const& pilot)
{
    int const help = Help(wishes, pilot);
    return std::tuple(std::clamp(help, -1, 1), !HasNoLimit(pilot), help);
}

}

int FuelFor(Master::ExpeditionRecord const& expedition)
{
    auto const& runtime = *RuntimeData::Instance();
    return runtime.campaignData.ForExpedition(expedition.id, runtime.userStatus.playerLevel()).Change(CampaignBoon::Stamina, expedition.stamina);
}

std::set<int64_t> Travellers()
{
    std::set<int64_t> away;
    for (auto const& expedition : RuntimeData::Instance()->expeditionData.Expedtions)
        for (auto const& pilot : expedition->Characters())
            if (pilot)
                away.insert(pilot->Id());
    return away;
}

std::vector<Pilot> FindExpeditionTeam(Expedition const& expedition)
{
    std::vector<Wish> wishes;
    for (auto const* condition : expedition.Conditions())
        wishes.push_back(WishFrom(*condition));
    auto free = FreePilots(expedition.master.requireLevel);
    std::ranges::stable_sort(free, {}, Worth);

    std::vector<Pilot> team;
    while (team.size() < ExpeditionTeamSize && !free.empty())
    {
        auto const best = std::ranges::max_element(free, {}, [&](auto const& pilot) { return Fitness(wishes, pilot); });
        if (Help(wishes, *best) < 0)
            break;
        for (auto& wish : wishes)
            wish.count -= wish.IsMatchedBy(*best);
        team.push_back(*best);
        free.erase(best);
    }
    return team.size() == ExpeditionTeamSize && expedition.AreConditionsMet(team) ? team : std::vector<Pilot>();
}

}
