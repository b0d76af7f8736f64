#include "battle/LockOns.h"

#include <gtest/gtest.h>

using namespace ziz::Battle;

namespace {

struct Dummy : IDamageApplicable
{
    explicit Dummy(float x) : place(x, 0, 0) {}

    std::string const& ObjectName() const override { return name; }
    ziz::AttributeType Attribute() const override { return {}; }
    int AttributeCoef() const override { return 100; }
    int CurrentHp() const override { return 1; }
    int MaxHp() const override { return 1; }
    glm::vec3 Position() const override { return place; }
    glm::vec3 Forward() const override { return {0, 0, 1}; }
    float Radius() const override { return 1; }
    DamageResult ApplyDamage(DamageResult result) override { return result; }
    bool IsKnockDown() const override { return false; }
    bool IsDead() const override { return false; }
    bool IsFinish() const override { return false; }
    bool IsNotTargeted() const override { return false; }
    int LifeNumber() const override { return life; }

    std::string name;
    glm::vec3 place;
    int life = 1;
};

struct MultiLock : testing::Test
{
    std::vector<int> ShotsAt(std::span<Dummy> dummies, int owner = 7) const
    {
        std::vector<int> counts;
        auto const shots = locks.Shots(owner);
        for (auto& dummy : dummies)
            counts.push_back(int(std::ranges::count(shots, Target(dummy))));
        return counts;
    }

    static Targets All(std::span<Dummy> dummies) { return {dummies.begin(), dummies.end()}; }

    std::vector<Dummy> dummies{Dummy(30), Dummy(10), Dummy(20), Dummy(40), Dummy(50), Dummy(60)};
    MultiLockOns locks{{}};
};

}

TEST_F(MultiLock, SharesOutShotsTheNearestFirst)
{
    struct { size_t targets; int perTarget, shots; std::vector<int> counts; } const cases[] = {
        {3, 3, 5, {1, 2, 2}}, {3, 2, 8, {2, 2, 2}}, {6, 2, 4, {1, 1, 1, 1, 0, 0}}, {0, 2, 4, {}}};

    for (auto const& [targets, perTarget, shots, counts] : cases)
    {
        auto locked = std::span(dummies).first(targets);
        locks.Register(All(locked), {}, 7, perTarget, shots);
        EXPECT_EQ(ShotsAt(locked), counts);
    }
    EXPECT_EQ(locks.Shots(7), Targets());
}

TEST_F(MultiLock, ShowsOneAfterTheOtherAndFreesItsPlacesAfterTheHit)
{
    locks.Register(All(dummies), {}, 7, 1, 6);
    for (int frame = 0; frame < 6; ++frame)
        locks.Update(1.0f / 60, false);
    EXPECT_EQ(locks.Shown(7).size(), 1u);
    for (int frame = 0; frame < 60; ++frame)
        locks.Update(1.0f / 60, false);
    EXPECT_EQ(locks.Shown(7).size(), 6u);

    locks.Hit(dummies[0], 7);
    locks.ReleaseTarget(dummies[0]);
    locks.Release({Target(dummies[1])}, 7);
    EXPECT_EQ(ShotsAt(dummies), (std::vector{1, 0, 1, 1, 1, 1}));
    for (int frame = 0; frame < 40; ++frame)
        locks.Update(1.0f / 60, false);
    EXPECT_EQ(ShotsAt(dummies), (std::vector{0, 0, 1, 1, 1, 1}));

    dummies[2].life = 2;  // another enemy by now
    EXPECT_EQ(locks.Shots(7).size(), 3u);
}
