#include "../platform/UiFixture.h"

#include "ui/FitForScreen.h"
#include "ui/Gestures.h"
#include "ui/ScrollArrow.h"
#include "ui/SnapScrollRect.h"
#include "ui/Tabs.h"
#include "ui/ZizSlider.h"
#include "ui/tutorial/Spotlight.h"

#include "platform/content/Template.h"
#include "platform/ui/Image.h"

using namespace ziz;

namespace {

struct ControlsTest : UiFixture
{
    ~ControlsTest() override { EndSingletons(); }

    void Wait(double seconds)
    {
        for (; seconds > 0; seconds -= 1.0 / 60)
            Run();
    }
};

}

TEST_F(ControlsTest, ATabBarTellsEachChangeOnce)
{
    auto& bar = Add<TabToggleController>("bar", {{0, 0}, {1000, 100}});
    for (int i = 0; i < 3; ++i)
        Add<Toggle>("tab", {{i * 300, 0}, {i * 300 + 200, 100}}, &bar.Object()).Object().Add<TabToggle>().tabIndex = i;
    constexpr int None = TabToggleController::None;
    std::vector<std::pair<int, int>> told;
    bar.Initialize(0, [&](int index, int previous) { told.emplace_back(index, previous); });
    Run();
    Tap({700, 50});
    Tap({700, 50});
    bar.UpdateTab();
    EXPECT_EQ(told, (std::vector<std::pair<int, int>>{{0, None}, {2, 0}, {2, None}}));
    EXPECT_TRUE(bar.GoBack());
    EXPECT_EQ(bar.Current(), 0);
    EXPECT_FALSE(bar.GoBack());

    auto& inner = Add<TabToggleController>("inner", {{0, 100}, {1000, 200}}, &bar.Object());
    for (int i = 0; i < 2; ++i)
        Add<Toggle>("inner tab", {{i * 300, 0}, {i * 300 + 200, 100}}, &inner.Object());
    Add<Toggle>("late tab", {{900, 0}, {1000, 100}}, &bar.Object()).Object().Add<TabToggle>().tabIndex = 3;
    std::vector<int> innerTold;
    told.clear();
    inner.Initialize(0, [&](int index, int) { innerTold.push_back(index); });
    bar.Initialize(0, [&](int index, int previous) { told.emplace_back(index, previous); });
    Run();
    Tap({400, 150});
    Tap({950, 50});
    EXPECT_EQ(innerTold, (std::vector{0, 1})) << "a bar below a tab has tabs of its own";
    EXPECT_EQ(told, (std::vector<std::pair<int, int>>{{0, None}, {3, 0}})) << "tabs that came later count too";
}

TEST_F(ControlsTest, ASliderStepsAndRunsWhileHeld)
{
    auto& slider = LoadTemplate<ZizSlider>("tests/Slider", canvas.Object());
    auto const& plus = *slider.Object().Find("plusButton")->Get<Button>();
    auto const& minus = *slider.Object().Find("minusButton")->Get<Button>();
    auto const& text = *slider.Object().Find("valueText")->Get<Text>();
    Run();

    int changes = 0;
    slider.Initialize(1, 99, 98, [&] { ++changes; });
    auto const place = [](Button const& button) { return glm::vec2(button.rect.WorldRect().Center()); };
    Tap(place(plus));
    Tap(place(plus));
    EXPECT_EQ(slider.SliderValue(), 99);
    EXPECT_EQ(text.GetText(), "99");
    EXPECT_EQ(changes, 2);

    Press(place(minus));
    Wait(3);
    Lift(place(minus));
    EXPECT_LT(slider.SliderValue(), 70);
    auto const reached = slider.SliderValue();
    Wait(1);
    EXPECT_EQ(slider.SliderValue(), reached);

    slider.Initialize(5, 5, 5, nullptr);
    Tap(place(minus));
    EXPECT_EQ(slider.SliderValue(), 5);
}

TEST_F(ControlsTest, GesturesAreToldApart)
{
    auto& button = Add<Button>("button", {{0, 0}, {200, 200}});
    auto& trigger = button.Object().Add<ButtonEventTrigger>();
    std::string story;
    trigger.onPress.Subscribe(trigger, [&] { story += 'p'; });
    trigger.onRelease.Subscribe(trigger, [&](float) { story += 'r'; });
    trigger.onCancel.Subscribe(trigger, [&] { story += 'c'; });
    trigger.onLongPress.Subscribe(trigger, [&] { story += 'l'; });
    trigger.onLongPressRelease.Subscribe(trigger, [&](float held) { story += held > 0.5f ? 'L' : '?'; });
    Run();
    Tap({100, 100});
    EXPECT_EQ(std::exchange(story, ""), "pr");
    Press({100, 100});
    Wait(0.7);
    Lift({100, 100});
    EXPECT_EQ(std::exchange(story, ""), "plL");
    Press({100, 100});
    button.SetInteractable(false);
    Run();
    Lift({100, 100});
    EXPECT_EQ(story, "pc");

    auto& area = Add<Image>("area", {{300, 0}, {1000, 600}});
    auto& swipe = area.Object().Add<UISwipeHandler>();
    std::string ways;
    swipe.onSwipeLeft.Subscribe(swipe, [&] { ways += 'l'; });
    swipe.onSwipeRight.Subscribe(swipe, [&] { ways += 'r'; });
    swipe.onSwipeDown.Subscribe(swipe, [&] { ways += 'd'; });
    struct { glm::vec2 way; double seconds; std::string_view told; } const cases[] = {
        {{-150, 0}, 0.3, "l"}, {{-80, 0}, 0.3, ""}, {{-150, 0}, 1.2, ""}, {{150, -150}, 0.3, "rd"}};
    for (auto const& [way, seconds, told] : cases)
    {
        glm::vec2 const from{600, 300};
        Press(from);
        Move(from + way * 0.5f);
        Wait(seconds);
        Move(from + way);
        Lift(from + way);
        EXPECT_EQ(std::exchange(ways, ""), told);
    }
    swipe.thresholdSenconds = 0;
    for (float const length : {150.0f, 350.0f})
    {
        swipe.longestDistance = 300;
        Press({700, 300});
        Move({650, 300});
        Wait(1.2);
        Move({700 - length, 300});
        Lift({700 - length, 300});
    }
    EXPECT_EQ(std::exchange(ways, ""), "l") << "however long it took, but not the one that went too far";
    swipe.longestDistance = 0;

    auto& banner = Add<Button>("banner", {{400, 200}, {600, 400}}, &area.Object()).Object().Add<ButtonEventTrigger>();
    int opened = 0;
    banner.onRelease.Subscribe(banner, [&](float) { opened += !swipe.IsSwipe(); });
    Press({800, 300});
    Move({700, 300});
    Lift({650, 300});
    EXPECT_EQ(opened, 0) << "a swipe over a banner is no tap";
    Tap({800, 300});
    EXPECT_EQ(opened, 1);
}

TEST_F(ControlsTest, NothingButTheLitControlCanBeTouched)
{
    std::string told;
    auto const addButton = [&](std::string name, float left) -> Button& {
        auto& button = Add<Button>(name, {{left, 0}, {left + 200, 200}});
        button.onClick.Subscribe(button, [&told, name] { told += name + " "; });
        return button;
    };
    auto& first = addButton("first", 0);
    auto& second = addButton("second", 300);
    Add<Text>("label", {{0, 0}, {100, 100}}, &first.Object()).SetText("written");

    auto& light = Spotlight::Open();
    light.onTouched.Subscribe(light, [&] { told += "touched "; });
    Run();
    EXPECT_EQ(light.Find(canvas.Object(), "none"), nullptr);
    auto* found = light.Find(canvas.Object(), "canvas/written");
    ASSERT_EQ(found, &first.rect);
    light.Light(*found, "", false);
    Run();
    Tap({400, 100});
    EXPECT_EQ(std::exchange(told, ""), "second ") << "without words nothing is dark";
    light.Light(*found, "Press it.", false);
    Run();
    Tap({400, 100});
    EXPECT_EQ(told, "");
    light.LightToo(second.Object());
    Run();
    Tap({400, 100});
    EXPECT_EQ(std::exchange(told, ""), "second ");
    Tap({100, 100});
    EXPECT_EQ(std::exchange(told, ""), "first touched ");
    EXPECT_NE(light.Find(canvas.Object(), "second"), nullptr) << "its own dark hides nothing from it";

    light.Light(*found, "", true);
    Run();
    Tap({100, 100});
    EXPECT_EQ(std::exchange(told, ""), "touched ") << "it is only to be looked at";

    first.SetInteractable(false);
    EXPECT_FALSE(light.IsLit());
    light.Release();
    Run();
    Tap({400, 100});
    EXPECT_EQ(told, "second ");

    auto& list = Add<ScrollRect>("list", {{600, 0}, {800, 200}});
    list.content = Add<RectTransform>("content", {{0, 0}, {200, 600}}, &list.Object());
    auto& row = Add<Button>("row", {{0, 0}, {200, 200}}, &list.content->Object());
    auto const turnWheel = [&] {
        auto const before = row.rect.WorldRect().min.y;
        Run({{.kind = InputKind::Wheel, .position = {700, 100}, .wheel = {0, 1}}});
        return row.rect.WorldRect().min.y - before;
    };
    light.Light(row.rect, "", false);
    Run();
    EXPECT_EQ(turnWheel(), 0) << "its list doesn't carry it away";
    light.Release();
    Run();
    EXPECT_NE(turnWheel(), 0);
}

TEST_F(ControlsTest, AnArrowTellsWhereAViewGoesOn)
{
    auto& view = Add<ScrollRect>("view", {{0, 0}, {400, 200}});
    view.content = Add<RectTransform>("content", {{0, 0}, {1200, 200}}, &view.Object());
    std::vector<Image*> arrows;
    for (auto const edge : {ScrollEdge::Left, ScrollEdge::Right, ScrollEdge::Top, ScrollEdge::Bottom})
    {
        arrows.push_back(&Add<Image>("arrow", {{0, 0}, {10, 10}}));
        auto& arrow = arrows.back()->Object().Add<ScrollArrow>();
        arrow.view = view;
        arrow.edge = edge;
    }
    auto const seen = [&] {
        Run();
        std::string text;
        for (auto const* arrow : arrows)
            text += arrow->IsEnabled() ? 'x' : '.';
        return text;
    };
    EXPECT_EQ(seen(), ".x..");
    view.SetHorizontalPosition(0.5f);
    EXPECT_EQ(seen(), "xx..");
    view.SetHorizontalPosition(1);
    EXPECT_EQ(seen(), "x...");
    view.content->SetWidth(400);
    Wait(2);
    EXPECT_EQ(seen(), "....");
}

TEST_F(ControlsTest, WhatFitsTheScreenDoesSoBelowAnything)
{
    auto& parent = Add<Image>("parent", {{300, 100}, {400, 150}});
    auto& cover = Add<Image>("cover", {{0, 0}, {1, 1}}, &parent.Object()).Object().Add<FitForScreen>();
    parent.Object().transform.localScale = glm::vec3(0.5f);
    parent.Object().transform.localRotation = glm::angleAxis(glm::radians(90.0f), glm::vec3(0, 0, 1));
    Run();
    for (glm::vec2 const corner : {glm::vec2(1, 1), {1, 599}, {999, 599}, {999, 1}})
        EXPECT_TRUE(cover.rect.Contains(corner));
    for (glm::vec2 const beyond : {glm::vec2(-1, 300), {1001, 300}, {500, -1}, {500, 601}})
        EXPECT_FALSE(cover.rect.Contains(beyond));
}

TEST_F(ControlsTest, AScrollViewStopsAtItsNearestTarget)
{
    auto& view = Add<SnapScrollRect>("banners", {{0, 0}, {400, 200}});
    view.vertical = false;
    view.content = Add<RectTransform>("content", {{0, 0}, {1200, 200}}, &view.Object());
    std::vector<Ref<SceneObject>> banners;
    for (int i = 0; i < 3; ++i)
        banners.push_back(Add<Image>("banner", {{i * 400, 0}, {i * 400 + 400, 200}}, &view.content->Object()).Object());
    view.RegisterTargets(banners);
    Ref<SceneObject> shown;
    view.onSnap.Subscribe(view, [&](auto const& target) { shown = target; });
    Run();

    Press({390, 100});
    Move({370, 100});
    Move({50, 100});
    view.Snap(banners[0]);
    auto const held = view.content->AnchoredPosition();
    Wait(0.2);
    EXPECT_EQ(view.content->AnchoredPosition(), held) << "the finger holds it";
    Lift({50, 100});
    Wait(2);
    EXPECT_EQ(shown, banners[1].Get());
    EXPECT_NEAR(banners[1]->transform.rect->WorldRect().Center().x, 200, 0.1);
}
