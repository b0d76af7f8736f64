// What makes pilots, ZURs and weapons stronger, on a server that plays by the game's tables.
#include "PlayFixture.h"

#include "data/guide/Growth.h"
#include "data/runtime/Character.h"
#include "data/runtime/Zur.h"

using namespace ziz;

struct GrowthTest : PlayFixture
{
    GrowthTest() { JoinAs("MidWay"); }
};

TEST_F(GrowthTest, UnitsGrowForWhatItCosts)
{
    auto& user = User();
    auto const& items = Runtime().itemData;
    auto const pilot = user.userCharacterData.data.front();
    int const level = pilot->characterSkillLv, exp = pilot->exp, held = items.getItemNum(11);
    auto const money = user.userStatus->money;
    ASSERT_TRUE(Await(client->CharacterSkillStrengthen(pilot->id, CharacterSkillKind::CharacterSkill)));
    EXPECT_EQ(user.userCharacterData.getById(pilot->id)->characterSkillLv, level + 1);
    EXPECT_LT(user.userStatus->money, money);
    ASSERT_TRUE(Await(client->CharacterExpCharge(pilot->id, {{11, 2}})));
    EXPECT_GT(user.userCharacterData.getById(pilot->id)->exp, exp);
    EXPECT_EQ(items.getItemNum(11), held - 2);
    EXPECT_FALSE(Await(client->CharacterExpCharge(pilot->id, {{11, held}})));

    auto const zurs = user.userZurData.data.size();
    ASSERT_TRUE(Await(client->ZurAssembly(21000)));
    ASSERT_EQ(user.userZurData.data.size(), zurs + 1);
    auto const built = user.userZurData.data.back()->id;
    ASSERT_TRUE(Await(client->ZurDisassembly({built})));
    EXPECT_EQ(user.userZurData.data.size(), zurs);
    EXPECT_FALSE(Runtime().GetZur(built));

    auto const armed = std::ranges::find_if(user.userZurData.data, [&](auto const& zur) { return zur->userWeaponId != 0 && zur->id != user.userStatus->unitZurId; });
    ASSERT_NE(armed, user.userZurData.data.end());
    auto const weapon = (*armed)->userWeaponId, carrier = (*armed)->id;
    auto const reroll = Await(client->WeaponReroll(weapon));
    ASSERT_TRUE(reroll);
    EXPECT_EQ(Await(client->WeaponReroll(weapon))->diceCode, reroll->diceCode) << "what was drawn waits for a decision";
    ASSERT_TRUE(Await(client->WeaponRerollConfirm(reroll->diceCode, true)));
    EXPECT_EQ(user.userWeaponData.getById(weapon)->randomPropertyId_1, reroll->randomPropertyId1);
    EXPECT_FALSE(Await(client->WeaponRerollConfirm(reroll->diceCode, true)));

    auto const points = user.userStatus->recyclePoint;
    ASSERT_TRUE(Await(client->RecycleWeapon({weapon})));
    EXPECT_GT(user.userStatus->recyclePoint, points);
    EXPECT_EQ(user.userZurData.getById(carrier)->userWeaponId, 0);
    EXPECT_FALSE(Await(client->RecycleWeapon({weapon})));
}

TEST_F(GrowthTest, GeneralFragmentsStandInForThoseOfAUnit)
{
    auto const& items = Runtime().itemData;
    auto const pilot = Runtime().GetCharacter(User().userCharacterData.data.front()->id);
    auto const step = LimitBreakOf(*pilot, 4).fragments;
    int const own = items.getItemNum(step.own), general = step.amount - own;
    ASSERT_GT(general, 0) << "his own are not enough";
    EXPECT_FALSE(Await(client->CharacterExceedlimit(pilot->Id(), 4, own, general - 1)));
    ASSERT_TRUE(Await(client->CharacterExceedlimit(pilot->Id(), 4, own, general)));
    EXPECT_EQ(Runtime().GetCharacter(pilot->Id())->ExceedLimitStage(), 4);
    EXPECT_EQ(items.getItemNum(step.own), 0);

    constexpr int common = 991, rare = 992, other = 14002, wanted = 993, perPiece = data::rt::FragmentsForOne(Rarity::SR, Rarity::R);
    int const held = items.getItemNum(wanted);
    EXPECT_FALSE(Await(client->ItemExchangeFragment(rare, {{common, items.getItemNum(common)}}))) << "the scarce ones stay scarce";
    int const given = items.getItemNum(other) / perPiece * perPiece;
    ASSERT_GT(given, 0);
    EXPECT_FALSE(Await(client->ItemExchangeFragment(wanted, {{other, items.getItemNum(other) + perPiece}})));
    ASSERT_TRUE(Await(client->ItemExchangeFragment(wanted, {{other, given}})));
    EXPECT_EQ(items.getItemNum(wanted), held + given / perPiece);
}

TEST_F(GrowthTest, DrawnTraitsOfAZurWaitForADecision)
{
    auto const& zurs = User().userZurData;
    auto const found = std::ranges::find_if(Runtime().zurs, [](auto const& each) { return each->MasterRow().randomPropertyTableId != 0; });
    ASSERT_NE(found, Runtime().zurs.end());
    auto const zur = *found;
    auto const fragment = zur->MasterRow().rerollItemId;
    EXPECT_TRUE(Await(client->ZurWaitingTraits(zur->Id()))->diceCode.empty());
    auto const drawn = Await(client->ZurReroll(zur->Id(), zur->MasterRow().rerollItemAmount, 0));
    ASSERT_TRUE(drawn);
    int const left = Runtime().itemData.getItemNum(fragment);
    CrashServer();
    auto const waiting = Await(client->ZurWaitingTraits(zur->Id()));
    ASSERT_EQ(waiting->diceCode, drawn->diceCode);
    EXPECT_EQ(waiting->randomPropertyId1, drawn->randomPropertyId1);
    ASSERT_TRUE(Await(client->ZurRerollConfirm(waiting->diceCode, true)));
    EXPECT_EQ(zurs.getById(zur->Id())->randomPropertyId_1, drawn->randomPropertyId1);
    EXPECT_EQ(Runtime().itemData.getItemNum(fragment), left) << "it has been paid for";
    EXPECT_TRUE(Await(client->ZurWaitingTraits(zur->Id()))->diceCode.empty());
}
