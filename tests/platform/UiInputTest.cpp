#include "UiFixture.h"

#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/TouchEvents.h"
#include "platform/ui/UiInput.h"

using namespace platform;

namespace {

struct UiInputTest : UiFixture
{
    ~UiInputTest() override
    {
        UiInput::Get().SetEnabled(true);
        UiInput::Get().multiTouch = false;
    }

    std::string HitsAt(glm::vec2 point) const
    {
        std::string names;
        for (auto const* hit : UiInput::Get().HitsAt(point))
            names += hit->Object().name + " ";
        return names;
    }
};

}

TEST_F(UiInputTest, HitsComeFrontToBackAndRespectGroupsMasksAndOrders)
{
    Rect const whole{{0, 0}, {1000, 600}};
    Add<Image>("back", whole);
    auto& panel = Add<Image>("panel", {{100, 100}, {300, 300}});
    Add<Image>("icon", {{0, 0}, {400, 50}}, &panel.Object());
    auto& front = Add<Image>("front", whole);
    EXPECT_EQ(HitsAt({150, 120}), "front icon panel back ");
    EXPECT_EQ(HitsAt({450, 120}), "front icon back ");

    panel.Object().Add<Mask>();
    EXPECT_EQ(HitsAt({450, 120}), "front back ") << "the mask cuts the icon off";
    front.Object().Add<CanvasGroup>().blocksTouches = false;
    EXPECT_EQ(HitsAt({150, 120}), "icon panel back ");

    auto& above = panel.Object().Add<Canvas>();
    above.overrideSorting = true;
    above.sortingOrder = -1;
    EXPECT_EQ(HitsAt({150, 120}), "back icon panel ");
    panel.SetTouchable(false);
    EXPECT_EQ(HitsAt({150, 120}), "back icon ");
}

TEST_F(UiInputTest, ASmallButtonIsHitByAFingerBesideIt)
{
    Add<Image>("wall", {{0, 0}, {1000, 600}});
    auto& small = Add<Button>("small", {{100, 100}, {140, 140}});
    auto& next = Add<Button>("next", {{180, 100}, {220, 140}});
    Add<Image>("lid", {{0, 300}, {200, 400}});
    int clicks = 0, others = 0;
    small.onClick.Subscribe(small, [&] { ++clicks; });
    next.onClick.Subscribe(next, [&] { ++others; });
    Tap({90, 150});
    EXPECT_EQ(clicks, 1);
    Tap({155, 120});
    EXPECT_EQ(clicks, 2) << "the nearer one is meant";
    Tap({40, 120});
    EXPECT_EQ(clicks, 2);
    Tap({182, 120});
    EXPECT_EQ(others, 1);

    Add<Image>("cover", {{0, 0}, {1000, 600}});
    Tap({90, 150});
    EXPECT_EQ(clicks, 2) << "what lies behind something is not near";
}

TEST_F(UiInputTest, AButtonIsClickedWhereThePressEnds)
{
    auto& button = Add<Button>("出撃", {{100, 100}, {300, 200}});
    int clicks = 0;
    button.onClick.Subscribe(button, [&] { ++clicks; });
    Tap({200, 150});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button.Label().GetText(), "出撃");

    Press({200, 150});
    EXPECT_EQ(button.State(), SelectionState::Pressed);
    Move({500, 150});
    EXPECT_EQ(button.State(), SelectionState::Selected);
    Lift({500, 150});
    EXPECT_EQ(clicks, 1);

    button.SetInteractable(false);
    Tap({200, 150});
    button.SetInteractable(true);
    auto& group = canvas.Object().Add<CanvasGroup>();
    group.interactable = false;
    Tap({200, 150});
    EXPECT_EQ(clicks, 1);
    group.interactable = true;

    Press({200, 150});
    UiInput::Get().SetEnabled(false);
    Run();
    UiInput::Get().SetEnabled(true);
    Lift({200, 150});
    EXPECT_EQ(clicks, 1) << "a press that was interrupted is no click";
    Tap({200, 150});
    EXPECT_EQ(clicks, 2);
}

TEST_F(UiInputTest, TheSecondOfTwoQuickTouchesIsNotForWhatTheFirstHasOpened)
{
    auto& next = Add<Button>("next", {{100, 100}, {300, 200}});
    int turned = 0, closed = 0;
    next.onClick.Subscribe(next, [&] {
        if (++turned == 2)
            Add<Button>("close", {{0, 0}, {1000, 600}}).onClick.Subscribe(next, [&] { ++closed; });
    });
    Tap({200, 150});
    for (int i = 0; i < 2; ++i)
    {
        Press({200, 150});
        Lift({200, 150});
    }
    EXPECT_EQ(turned, 2) << "quick touches on one button count";
    EXPECT_EQ(closed, 0);
    constexpr double slowFrame = 0.4;
    Run({{.kind = InputKind::PointerDown, .position = {200, 150}}}, slowFrame);
    Lift({200, 150});
    EXPECT_EQ(closed, 0) << "it came while a slow frame was made";
    Tap({200, 150});
    EXPECT_EQ(closed, 1);
}

TEST_F(UiInputTest, AHeldButtonSendsOneLongPressAndNoClick)
{
    auto& button = Add<Button>("hold", {{100, 100}, {300, 200}});
    Run();
    std::string events;
    button.onClick.Subscribe(button, [&] { events += "click "; });
    button.onLongPress.Subscribe(button, [&] { events += "long "; });
    Tap({200, 150});
    Press({200, 150});
    for (int i = 0; i < 60; ++i)
        Run();
    Lift({200, 150});
    EXPECT_EQ(events, "click long ");
}

TEST_F(UiInputTest, EventsGoToTheNearestObjectThatHandlesThem)
{
    auto& panel = Add<Image>("panel", {{0, 0}, {400, 400}});
    auto& icon = Add<Image>("icon", {{100, 100}, {200, 200}}, &panel.Object());
    std::string told;
    auto const listen = [&](Event<PointerEvent>& event, std::string name) {
        event.Subscribe(panel, [&told, name](PointerEvent const& pointer) { told += fmt::format("{}{} ", name, pointer.pointer); });
    };
    auto& touches = icon.Object().Add<TouchEvents>();
    listen(touches.onEnter, "enter");
    listen(touches.onExit, "exit");
    listen(touches.onDown, "down");
    listen(touches.onUp, "up");
    listen(touches.onClick, "click");
    auto& drags = panel.Object().Add<DragEvents>();
    listen(drags.onBegin, "begin");
    listen(drags.onDrag, "drag");
    listen(drags.onEnd, "end");

    UiInput::Get().multiTouch = true;
    Press({150, 150});
    Press({160, 150}, 1);
    Lift({160, 150}, 1);
    Move({180, 150});
    Lift({250, 150});
    EXPECT_EQ(told, "enter0 down0 enter1 down1 up1 click1 exit1 begin0 up0 drag0 up0 end0 ") << "a press that became a drag is no click";

    told.clear();
    UiInput::Get().multiTouch = false;
    Press({150, 150});
    Press({160, 150}, 1);
    Run({{.kind = InputKind::FocusLost}});
    Lift({150, 150});
    EXPECT_EQ(told, "down0 up0 exit0 ");
}
