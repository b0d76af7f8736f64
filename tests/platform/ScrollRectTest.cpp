#include "UiFixture.h"

#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollRect.h"

using namespace platform;

namespace {

/// 200 x 200 with a content of 200 x 600.
struct ScrollRectTest : UiFixture
{
    ScrollRectTest()
    {
        list.Object().Add<Image>();
        list.content = Add<RectTransform>("content", {{0, 0}, {200, 600}}, &list.Object());
        list.content->SetAnchors({0, 1});
        list.content->SetPivot({0, 1});
        list.content->SetAnchoredPosition({0, 0});
        list.horizontal = false;
        Run();
    }

    float Offset() const { return list.content->AnchoredPosition().y; }

    /// Over so many frames, each with one move.
    void Drag(glm::vec2 from, glm::vec2 to, int frames = 10)
    {
        Press(from);
        for (int i = 1; i <= frames; ++i)
            Move(glm::mix(from, to, float(i) / float(frames)));
    }

    void Rest()
    {
        for (int i = 0; i < 600; ++i)
            Run();
    }

    ScrollRect& list = Add<ScrollRect>("list", {{100, 100}, {300, 300}});
};

}

TEST_F(ScrollRectTest, ContentFollowsTheFingerAndGlidesOn)
{
    EXPECT_FLOAT_EQ(list.VerticalPosition(), 1);
    Drag({200, 150}, {250, 250});
    EXPECT_FLOAT_EQ(Offset(), 90) << "from where the drag began, after 10 pixels, and not sideways";
    EXPECT_FLOAT_EQ(list.content->AnchoredPosition().x, 0);
    Lift({250, 250});
    Rest();
    EXPECT_GT(Offset(), 110);
    EXPECT_EQ(list.Velocity(), glm::vec2(0));

    list.inertia = false;
    list.SetVerticalPosition(0.5f);
    EXPECT_FLOAT_EQ(Offset(), 200);
    Drag({200, 150}, {200, 250});
    Lift({200, 250});
    Rest();
    EXPECT_FLOAT_EQ(Offset(), 290);
}

TEST_F(ScrollRectTest, ItSpringsBackOrStopsAtItsEnds)
{
    Drag({200, 280}, {200, 110});
    EXPECT_LT(Offset(), -20);
    EXPECT_GT(Offset(), -160) << "the farther out, the less it follows";
    Lift({200, 110});
    Rest();
    EXPECT_NEAR(Offset(), 0, 0.01f);

    list.movement = ScrollMovement::Clamped;
    Drag({200, 280}, {200, 110});
    EXPECT_NEAR(Offset(), 0, 0.01f);
    Lift({200, 110});
    list.SetVelocity({0, 100'000});
    Rest();
    EXPECT_FLOAT_EQ(Offset(), 400);

    list.movement = ScrollMovement::Free;
    Drag({200, 110}, {200, 280});
    Lift({200, 280});
    Rest();
    EXPECT_GT(Offset(), 500);
}

TEST_F(ScrollRectTest, ContentSmallerThanTheViewStaysAtItsPivot)
{
    list.content->SetSize({200, 50});
    Drag({200, 280}, {200, 150});
    Lift({200, 150});
    Rest();
    EXPECT_NEAR(Offset(), 0, 0.01f);
}

TEST_F(ScrollRectTest, OpensWhereItWasSetBeforeItWasShown)
{
    list.Object().SetActive(false);
    list.SetVerticalPosition(0.25f);
    list.content->SetSize({200, 1000});
    list.Object().SetActive(true);
    Run();
    EXPECT_FLOAT_EQ(Offset(), 600);
}

TEST_F(ScrollRectTest, ABarShowsAndMovesTheContent)
{
    auto& bar = Add<Scrollbar>("bar", {{300, 100}, {320, 300}});
    auto& other = Add<ScrollRect>("other", {{400, 100}, {600, 300}});
    other.verticalScrollbar = bar;
    for (int i = 0; i < 6; ++i)
        Add<Image>("row", {{0, 0}, {150, 84}}, &other.Content());
    Run();
    EXPECT_FLOAT_EQ(other.content->Height(), 6 * 84 + 5 * 16 + 2 * 16);

    other.SetVerticalPosition(1);
    EXPECT_NEAR(bar.HandleSize(), 200.f / 616, 0.001f);
    EXPECT_FLOAT_EQ(bar.Value(), 1);
    Drag({310, 290}, {310, 110});
    EXPECT_FLOAT_EQ(other.VerticalPosition(), 0);

    while (other.Content().GetChildren().size() > 1)
        other.Content().GetChildren().back()->DestroyNow();
    Rest();
    EXPECT_FALSE(bar.Object().IsActive()) << "a single row is seen whole";
}

TEST_F(ScrollRectTest, ButtonsInAListGiveWayToADrag)
{
    auto& button = Add<Button>("row", {{0, 500}, {200, 600}}, &list.content->Object());
    int clicks = 0;
    button.onClick.Subscribe(button, [&] { ++clicks; });
    Press({200, 250});
    Move({200, 255});
    Lift({200, 255});
    EXPECT_EQ(clicks, 1);
    Drag({200, 250}, {200, 290});
    EXPECT_FALSE(button.IsPressed());
    Lift({200, 290});
    EXPECT_EQ(clicks, 1);
}
