#include "SampleContent.h"

#include "battle/Duel.h"
#include "battle/units/Squad.h"

using namespace ziz;
using namespace ziz::Battle;

namespace {

struct Avoidances : SampleContent
{
    void Step(float seconds)
    {
        for (float const end = duel.Time() + seconds; duel.Time() < end;)
            duel.Step();
    }

    Duel duel{SetupAgainst(1, 5), 1};
    Squad& squad = static_cast<Squad&>(*duel.Battle().units);
    AvoidanceStocks& stocks = squad.avoidances;
};

}

TEST_F(Avoidances, GoFromTheOldestGrantAndNeverAboveFive)
{
    while (!stocks.IsEmpty())
        stocks.Spend(0);
    stocks.Grant(1, 10, 30, 50, 2);
    stocks.Grant(2, 20, 30, 80, 1);
    EXPECT_EQ(stocks.Radius(), 50);
    stocks.Spend(0);
    stocks.Spend(0);
    EXPECT_EQ(stocks.Radius(), 80) << "what the first state granted is used up";

    stocks.Grant(3, 20, 30, 90, 1);
    EXPECT_EQ(stocks.Radius(), 90) << "the same state grants anew instead of once more";
    stocks.Grant(1, 30, 30, 70, 7);
    for (int jump = 0; jump < 5; ++jump, stocks.Spend(0))
        EXPECT_EQ(stocks.Radius(), 70);
    EXPECT_TRUE(stocks.IsEmpty());
    stocks.Spend(0);
}

TEST_F(Avoidances, CarryEveryoneUnhurtToTheirPlaces)
{
    squad.IsAutoSkill = false;
    while (!squad.Leader() || !squad.Leader()->CanUseCharacterSkill())
        duel.Step();
    glm::vec3 const goal(-60, 0, -60);
    squad.MoveAvoidancePosition(goal);
    ASSERT_TRUE(squad.IsAvoidanceMoving());
    EXPECT_FALSE(squad.Leader()->CanUseCharacterSkill()) << "time would all but stand still while nobody can aim";
    Step(0.5f);
    auto& leader = *squad.Leader();
    EXPECT_GT(leader.Position().y, 30);
    int const hp = leader.CurrentHp();
    leader.ApplyDamage({.IsHit = true, .ActualDamageValue = 10, .ActualBarrierDamageValue = -1});
    EXPECT_EQ(leader.CurrentHp(), hp) << "nothing reaches it in the air";

    for (float seconds = 0; squad.IsAvoidanceMoving() && seconds < 5; seconds += Duel::FrameTime)
        duel.Step();
    EXPECT_FALSE(squad.IsAvoidanceMoving());
    for (auto const* unit : squad.ActiveUnits())
    {
        EXPECT_NEAR(unit->Position().y, 0, 0.1f);
        EXPECT_LT(glm::distance(unit->Position(), goal), 40);
        for (auto const* other : squad.ActiveUnits())
            EXPECT_TRUE(unit == other || glm::distance(unit->Position(), other->Position()) > 15) << "nobody stands inside of another";
    }
}
