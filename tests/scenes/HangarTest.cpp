#include "GameFixture.h"

#include "scenes/hangar/UnitDetails.h"
#include "ui/hangar/HangerSlideControl.h"

using namespace ziz;

using HangarTest = GameFixture;

TEST(FirePower, IsShortenedToOneDecimal)
{
    struct { int64_t value; std::string_view text; } const cases[] = {
        {0, "0"}, {999, "999"}, {1'000, "1K"}, {1'050, "1K"}, {1'300, "1.3K"}, {1'999, "1.9K"}, {20'000, "20K"}, {999'999, "999.9K"},
        {1'234'567, "1.2M"}, {2'147'483'647, "2.1B"}};

    for (auto const& [value, text] : cases)
        EXPECT_EQ(GetKMBFormatText(value), text);
    EXPECT_EQ(GetKMBFormatText(12'345, true, "#FFDD00", 41), "12.3<size=41><color=#FFDD00>K</color></size>");
    EXPECT_EQ(GetKMBFormatText(1'000, true, "", 0), "1<size=30><color=#FFFFFF>K</color></size>");
}

TEST_F(HangarTest, CranesTakeTurnsAndWaitUntilTheLastHasStopped)
{
    constexpr double slide = 1.5;
    auto& hall = SceneTree::Persistent().Add("hall").Add<HangerSlideControl>();
    Run();
    EXPECT_EQ(hall.craneIdx(-1), 2);
    EXPECT_EQ(hall.craneIdx(4), 1);

    std::vector<int> middle;
    for (int press = 0; press < 3; ++press)
    {
        hall.OnRightArrow();
        Run();
        hall.OnRightArrow();
        middle.push_back(hall.craneIdx(0));
        Wait(slide);
    }
    EXPECT_EQ(middle, (std::vector{2, 1, 0}));
    hall.OnLeftArrow();
    EXPECT_EQ(hall.craneIdx(0), 1);
}
