// Squads as the player edits, saves and sends them.
#include "PlayFixture.h"

#include "data/quest/NextSortie.h"
#include "data/runtime/FollowUser.h"

#include <numeric>

using namespace ziz;

class SquadTest : public PlayFixture
{
protected:
    SquadTest() { JoinAs("Far"); }

    static int64_t PilotWith(AttributeType attribute, std::set<int64_t> const& others)
    {
        for (auto const& pilot : Runtime().characters)
            if (pilot->MasterRow().attribute == attribute && !others.contains(pilot->Id()))
                return pilot->Id();
        return 0;
    }

    static data::rt::Unit Lent()
    {
        for (auto const& lender : data::rt::FollowUsers(User().userFollowQuestData))
            if (lender->unit.isValid())
                return lender->unit;
        return {};
    }
};

TEST_F(SquadTest, WhoIsChosenChangesPlacesWithWhomHeReplaces)
{
    auto const saved = SavedSquad(1);
    auto squad = saved;
    squad[0].supportId = 0;
    squad[2].supportId = 0;
    Put(squad, 0, OrganizeItem::Character, saved[2].characterId);
    EXPECT_EQ(squad[0].characterId, saved[2].characterId);
    EXPECT_EQ(squad[2].characterId, saved[0].characterId);
    EXPECT_EQ(squad[0].zurId, saved[0].zurId) << "machines stay";

    Put(squad, 1, OrganizeItem::ZUR, saved[3].zurId);
    EXPECT_EQ(squad[3].zurId, saved[1].zurId);
    EXPECT_EQ(squad[3].weaponId, saved[1].weaponId);
    Put(squad, 1, OrganizeItem::ZUR, saved[3].zurId);
    EXPECT_EQ(squad[1].zurId, 0) << "the same again leaves";

    auto const& leader = Runtime().GetCharacter(squad[0].characterId)->MasterRow();
    std::set<int64_t> serving;
    for (auto const& place : squad)
        serving.insert(place.characterId);
    auto const support = PilotWith(leader.attribute, serving);
    Put(squad, 0, OrganizeItem::Support, support);
    EXPECT_TRUE(SupportsAnother(squad, 1, support));
    EXPECT_FALSE(SupportsAnother(squad, 0, support));
    Put(squad, 0, OrganizeItem::Character, support);
    EXPECT_EQ(squad[0].supportId, 0) << "nobody supports himself";
}

TEST_F(SquadTest, ADeveloperGetsAMightyMachineAndTheLeaderWhomHeWants)
{
    for (auto const& [pattern, pilot, zur] : {std::tuple(2, 2001, 3000), {1, 1001, 1000}})
    {
        ASSERT_TRUE(Await(client->DebugServerSetup2(pattern)));
        auto const first = SavedSquad(1)[0];
        EXPECT_EQ(Runtime().GetCharacter(first.characterId)->CharacterId(), pilot);
        EXPECT_EQ(Runtime().GetZur(first.zurId)->MasterRow().zurId, zur);
        EXPECT_EQ(first.supportId, 0);
        auto const mighty = std::ranges::max(User().userZurData.data, {}, &UserZur::id);
        EXPECT_NE(mighty->userWeaponId, 0);
    }
}

TEST_F(SquadTest, WhoServesInAnotherSquadTooIsFound)
{
    auto const first = SavedSquad(1);
    LocalOrgs wanted;
    wanted[3] = {.characterId = first[0].characterId, .zurId = first[2].zurId};
    EXPECT_TRUE(data::rt::SharedMembers(wanted, 1).empty()) << "he may change places within his own";

    auto const shared = data::rt::SharedMembers(wanted, 2);
    ASSERT_EQ(shared.size(), 2u);
    EXPECT_EQ(std::tuple(shared[0].squad, shared[0].place, shared[0].id), std::tuple(1, 0, first[0].characterId));
    EXPECT_EQ(std::tuple(shared[1].squad, shared[1].place, shared[1].id), std::tuple(1, 2, first[2].zurId));
}

TEST_F(SquadTest, ABorrowedUnitStaysWholeAndTakesNothingFromThePlayer)
{
    auto const own = SavedSquad(1);
    auto squad = own;
    Borrow(squad, 1, Lent());
    ExchangeZurWeapon(squad, 0, 1);
    ASSERT_TRUE(squad[0].isMercenary);
    EXPECT_EQ(squad[1], own[0]);
    auto sortie = NextSortie::Open(QuestType::Main, 1);

    ASSERT_TRUE(Await(client->OrganizeSaveGroup(1, squad)));
    EXPECT_EQ(SavedSquad(1), squad);
    auto const stored = LocalOrgsOf(Runtime().groups[0].units);
    EXPECT_EQ(stored[0].characterId, own[1].characterId) << "whom the borrowed unit drove out";
    EXPECT_EQ(stored[1].characterId, own[0].characterId);

    ASSERT_TRUE(Await(client->OrganizeLeaveGroup(1, squad[3].zurId)));
    EXPECT_EQ(SavedSquad(1)[0], squad[0]) << "a ZUR that leaves takes no borrowed unit along";
    EXPECT_EQ(SavedSquad(1)[3].zurId, 0);

    EXPECT_FALSE(data::rt::IsOnlyLent(UnitsOf(squad)));
    for (size_t place = 1; place < squad.size(); ++place)
        squad[place] = {};
    EXPECT_TRUE(data::rt::IsOnlyLent(UnitsOf(squad)));

    Put(squad, 0, OrganizeItem::Character, own[0].characterId);
    EXPECT_EQ(squad[0].zurId, 0) << "it leaves as a whole";
    ASSERT_TRUE(Await(client->OrganizeSaveGroup(1, squad)));
    EXPECT_FALSE(SavedSquad(1)[0].isMercenary);
}

TEST_F(SquadTest, StagesBarWhoBreaksTheirConditions)
{
    auto const squad = SavedSquad(1);
    auto const units = UnitsOf(squad);
    int const level = units[0].character->Level(), rarity = int(units[0].zur->MasterRow().rarity);
    using enum OrganizeConditionType;
    struct
    {
        Master::OrganizeConditionRecord condition;
        std::array<bool, 4> isBarred;
        std::string_view what;
    } const cases[] = {
        {{.condition = CharacterLevel, ._conditionValue1 = {level + 100}, .conditionValue2 = 4, .conditionValue3 = 2}, {1, 1, 1, 0}, "all must be stronger"},
        {{.condition = CharacterLevel, ._conditionValue1 = {level + 100}, .conditionValue2 = 4, .conditionValue3 = 1}, {}, "nobody may be that strong"},
        {{.condition = NoLending}, {0, 0, 0, 1}, "no borrowed units"},
        {{.condition = ZurRarity, ._conditionValue1 = {rarity + 9}, .conditionValue2 = 2, .conditionValue4 = 2}, {1, 1, 1, 1}, "at least two of a kind that nobody has"},
        {{.condition = ZurWeaponKind, .conditionValue2 = 0}, {}, "no kind at all"}};
    auto mixed = squad;
    mixed[3] = {};
    for (auto const& [condition, isBarred, what] : cases)
    {
        data::rt::StageDemands const stage{.conditions = {&condition}};
        auto shown = mixed;
        if (condition.condition == NoLending)
            Borrow(shown, 3, Lent());
        else if (condition.condition == ZurRarity)
            shown = squad;
        EXPECT_EQ(Breaking(stage, UnitsOf(shown)), isBarred) << what;
        bool const isPilotBarred = condition.condition == CharacterLevel && isBarred[0];
        EXPECT_EQ(WouldBreak(stage, mixed, 3, OrganizeItem::Character, squad[3].characterId), isPilotBarred) << what;
        EXPECT_FALSE(WouldBreak(stage, mixed, 3, OrganizeItem::Support, squad[3].characterId)) << what;
    }
}

TEST_F(SquadTest, HalfAUnitOrAnOpenGateIsTold)
{
    using enum data::rt::SquadFault;
    Master::DefenseBattleRecord const gate{.attribute = AttributeType::NONE};
    auto squad = SavedSquad(1);
    EXPECT_TRUE(FaultsOf(UnitsOf(squad), &gate).empty());
    EXPECT_TRUE(IsArmed(UnitsOf(squad)));
    squad[0].zurId = squad[1].characterId = squad[3].characterId = 0;
    auto const faults = FaultsOf(UnitsOf(squad), &gate);
    EXPECT_EQ(faults, (std::vector{PilotWithoutZur, ZurWithoutPilot, TooFewDefenders, NoGuardian, GuardianOfOtherAttribute}));
    EXPECT_TRUE(data::rt::StopSortie(faults));
    EXPECT_FALSE(data::rt::StopSortie({GuardianOfOtherAttribute}));
}

TEST_F(SquadTest, TheGameFormsItsSquadWhoeverStoodThere)
{
    auto const formed = data::rt::BestSquad({});
    auto others = Runtime().characters;
    for (auto const& unit : formed)
        std::erase(others, unit.character);
    std::ranges::sort(others, std::ranges::greater(), [](auto const& pilot) {
        auto const values = pilot->ParamTotal();
        return values.shooting + values.fighting;
    });
    auto stronger = formed;
    for (size_t place = 0; auto& unit : stronger)
    {
        unit.supportCharacter = unit.character;
        unit.character = others.at(place++);
    }
    auto const power = [](data::rt::Squad const& squad) {
        auto const values = PowerOf(squad);
        return std::accumulate(values.begin(), values.end(), 0);
    };
    ASSERT_GT(power(stronger), power(formed)) << "for its support pilots";
    EXPECT_EQ(LocalOrgsOf(data::rt::BestSquad(stronger)), LocalOrgsOf(formed));
}

TEST_F(SquadTest, TheBestSquadLeavesWhatServesInTheOther)
{
    auto const strongest = data::rt::BestSquad({});
    ASSERT_TRUE(Await(client->OrganizeSaveGroup(2, LocalOrgsOf(strongest), false)));
    auto const squad = data::rt::BestSquad(strongest, AttributeType::ALL, 2);
    EXPECT_TRUE(data::rt::HasUnits(squad));
    EXPECT_EQ(std::ranges::count(data::rt::SharedWith(data::rt::UnitsOfSquad(2), squad), true), 0);

    data::rt::SortieSquads const sortie{{1, 0}};
    EXPECT_TRUE(sortie.WouldClash(1, 2)) << "the strongest are in the first squad, too";
    EXPECT_FALSE(sortie.WouldClash(0, 2)) << "which makes room here";
}

TEST_F(SquadTest, NobodyIsInASquadTwice)
{
    auto const& pilots = User().userCharacterData.data;
    auto const& zurs = User().userZurData.data;
    ASSERT_TRUE(Await(client->OrganizeSaveGroup(2, {{{pilots[0]->id, 0, zurs[0]->id}, {pilots[1]->id, 0, zurs[1]->id}, {pilots[0]->id, 0, zurs[2]->id}}})));
    auto const squad = User().userOrganizeData.Where(&UserOrganize::organizeNumber, 2);
    EXPECT_EQ(std::ranges::count(squad, pilots[0]->id, &UserOrganize::userCharacterId), 1);
    EXPECT_EQ(std::ranges::count(squad, pilots[1]->id, &UserOrganize::userCharacterId), 1);

    ORGANIZE_UPDATE_REQ forced;
    for (auto const& place : squad)
        forced.organize.push_back({.id = place->id, .organizeNumber = 2, .unitNumber = place->unitNumber, .userCharacterId = pilots[3]->id});
    EXPECT_FALSE(Await(client->Post<ChangedRecords>("organize/update", forced)));
    forced.organize = {{.id = squad[0]->id, .organizeNumber = 2, .unitNumber = 1, .userCharacterId = 12345}};
    EXPECT_FALSE(Await(client->Post<ChangedRecords>("organize/update", forced))) << "another's pilot";
}
