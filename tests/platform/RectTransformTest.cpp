#include "UiFixture.h"

#include "platform/ui/Image.h"

#include <glm/gtc/constants.hpp>

using namespace platform;

namespace {

struct RectTransformTest : UiFixture
{
    RectTransform& rect = Add<RectTransform>("rect", Rect::At({450, 275}, {100, 50}));
};

}

TEST_F(RectTransformTest, AScalerFitsTheReferenceSizeToTheScreen)
{
    CanvasScaler scaler{.referenceResolution = {1920, 1080}};
    struct { ScreenMatch match; float share; glm::vec2 screen; glm::vec2 size; } const cases[] = {
        {ScreenMatch::Expand, 0, {2400, 1080}, {2400, 1080}},
        {ScreenMatch::Expand, 0, {1080, 1920}, {1920, 3413.3333f}},
        {ScreenMatch::Shrink, 0, {2400, 1080}, {1920, 864}},
        {ScreenMatch::WidthOrHeight, 0, {960, 1080}, {1920, 2160}},
        {ScreenMatch::WidthOrHeight, 1, {960, 1080}, {960, 1080}},
        {ScreenMatch::WidthOrHeight, 0.5f, {960, 1080}, {1357.645f, 1527.3506f}}};

    for (auto const& [match, share, screen, size] : cases)
    {
        scaler.screenMatch = match;
        scaler.match = share;
        canvas.scaler = scaler;
        GetFrame().size = screen;
        EXPECT_NEAR(canvas.rect.Width(), size.x, 0.01f);
        EXPECT_NEAR(canvas.rect.Height(), size.y, 0.01f);
        EXPECT_NEAR(canvas.rect.WorldRect().max.x, screen.x, 0.01f);
    }
}

TEST_F(RectTransformTest, AnchorsOffsetsAndSizesFollowFromEachOther)
{
    rect.SetAnchors({0.5f, 0.5f});
    rect.SetAnchoredPosition({0, 0});
    EXPECT_EQ(rect.OffsetMin(), glm::vec2(-50, -25));
    rect.SetSize({200, 50});
    EXPECT_EQ(rect.OffsetMin(), glm::vec2(-100, -25));
    EXPECT_EQ(rect.OffsetMax(), glm::vec2(100, 25));

    rect.SetPivot({0, 0});
    rect.SetOffsets({-50, -25}, {50, 25});
    rect.SetSize({200, 50});
    EXPECT_EQ(rect.OffsetMin(), glm::vec2(-50, -25));
    EXPECT_EQ(rect.OffsetMax(), glm::vec2(150, 25)) << "it grows around its pivot";
    EXPECT_EQ(rect.WorldRect(), Rect::At({450, 275}, {200, 50}));

    rect.SetAnchors({0, 0}, {1, 0.5f});
    rect.SetOffsets({10, 20}, {-30, 0});
    EXPECT_EQ(rect.WorldRect(), (Rect{{10, 20}, {970, 300}}));
    GetFrame().size = {500, 600};
    EXPECT_EQ(rect.WorldRect(), (Rect{{10, 20}, {470, 300}})) << "at once, without a frame in between";
}

TEST_F(RectTransformTest, MovingTheObjectMovesTheRectangle)
{
    auto& transform = rect.Object().transform;
    transform.localPosition = {0, 0, 0};
    EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(500, 300)) << "the canvas has its pivot in the middle";
    transform.SetPosition({100, 100, 0});
    EXPECT_EQ(rect.WorldRect(), Rect::At({50, 75}, {100, 50}));

    auto& shelf = Add<RectTransform>("shelf", Rect::At({400, 200}, {200, 200}));
    rect.Object().SetParent(&shelf.Object(), true);
    EXPECT_EQ(rect.WorldRect(), Rect::At({50, 75}, {100, 50}));

    auto* copy = Instantiate(rect.Object(), &shelf.Object()).transform.rect;
    EXPECT_EQ(copy->WorldRect(), rect.WorldRect());

    rect.PutAt({0, 0}, {0, 1});
    EXPECT_EQ(rect.WorldRect(), Rect::At({500, 250}, {100, 50})) << "its upper left corner";
    EXPECT_EQ(shelf.WorldRectOfAll(), (Rect{{50, 75}, {600, 400}}));
}

TEST_F(RectTransformTest, CornersFollowTurnsAndScales)
{
    rect.SetPivot({0, 0});
    rect.Object().transform.localPosition = {0, 0, 0};
    rect.Object().transform.localScale = {2, 1, 1};
    rect.Object().transform.localRotation = glm::angleAxis(glm::half_pi<float>(), glm::vec3(0, 0, 1));
    glm::vec2 const expected[] = {{500, 300}, {450, 300}, {450, 500}, {500, 500}};
    auto const corners = rect.WorldCorners();
    for (int i = 0; i < 4; ++i)
        EXPECT_LT(glm::distance(glm::vec2(corners[i]), expected[i]), 0.01f);
    EXPECT_TRUE(rect.Contains({460, 490}));
    EXPECT_FALSE(rect.Contains({510, 310}));
}
