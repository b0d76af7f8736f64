#include "GameFixture.h"
#include "app/scene/ResolutionManager.h"
#include "platform/world/WorldFrame.h"

using namespace ziz;

struct Resolutions : GameFixture
{
    ~Resolutions() override { WorldFrame::resolution = 1; }
};

TEST_F(Resolutions, FallOnDenseScreensForWhoWantsItSo)
{
    struct { float dpi; int mode; bool toNative, force, isConfig; float before, after; } const cases[] = {
        {480, 0, false, false, true, 1, 320 / 480.f},
        {480, 0, false, false, false, 1, 1},
        {480, 1, false, false, true, 1, 1},
        {480, 1, false, true, false, 1, 320 / 480.f},
        {480, 0, true, false, true, 0.5f, 1},
        {320, 0, false, false, true, 1, 1}};

    auto& manager = ResolutionManager::Instance();
    for (auto const& [dpi, mode, toNative, force, isConfig, before, after] : cases)
    {
        manager.screenDPI = dpi;
        manager.DPIMode = mode;
        WorldFrame::resolution = before;
        manager.ChangeResolution(toNative, force, isConfig);
        EXPECT_FLOAT_EQ(WorldFrame::resolution, after) << dpi << " " << mode << " " << toNative << force << isConfig;
    }
}
