#include "UiFixture.h"

#include "platform/ui/Button.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/InputField.h"
#include "platform/ui/ScrollRect.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiInput.h"

using namespace platform;

namespace {

struct ControlsTest : UiFixture
{
    /// What a control tells, in order.
    template <class Control>
    void Listen(Control& control)
    {
        control.onValueChanged.Subscribe(control, [&](auto const& value) { said += fmt::format("{}={} ", control.Object().name, value); });
    }

    std::string Said() { return std::exchange(said, ""); }

    void Type(std::string text) { Run({{.kind = InputKind::Text, .text = std::move(text)}}); }
    void Press(Key key, bool control = false) { Run({{.kind = InputKind::KeyDown, .key = key, .control = control}}); }
    using UiFixture::Press;

    std::string said;
};

}

TEST_F(ControlsTest, OneToggleOfAGroupIsOn)
{
    auto& group = canvas.Object().Add<ToggleGroup>();
    auto& a = Add<Toggle>("a", {{0, 0}, {100, 50}});
    auto& b = Add<Toggle>("b", {{0, 100}, {100, 150}});
    for (auto* toggle : {&a, &b})
    {
        toggle->group = group;
        Listen(*toggle);
    }

    Tap({50, 25});
    EXPECT_EQ(Said(), "a=true ");
    Tap({50, 125});
    EXPECT_EQ(Said(), "a=false b=true ");
    EXPECT_EQ(group.ActiveToggle(), &b);
    Tap({50, 125});
    b.SetIsOn(false);
    b.SetIsOn(true);
    EXPECT_EQ(Said(), "") << "the last one can't be switched off, and nothing changed";

    a.SetIsOnWithoutNotify(true);
    EXPECT_EQ(Said(), "");
    EXPECT_FALSE(b.IsOn());
    group.allowSwitchOff = true;
    Tap({50, 25});
    EXPECT_EQ(Said(), "a=false ");
}

TEST_F(ControlsTest, ASliderFollowsTheFingerFromWhereItWasTaken)
{
    auto& slider = Add<Slider>("volume", {{100, 100}, {364, 172}});      // the handle's way is 200 long
    slider.SetRange(0, 10);
    slider.SetWholeNumbers(true);
    Listen(slider);
    Run();

    Press({134, 136});
    EXPECT_EQ(Said(), "") << "the handle alone was touched";
    Move({154, 136});
    Move({156, 136});
    EXPECT_EQ(Said(), "volume=1 ");
    Move({900, 136});
    Lift({900, 136});
    EXPECT_EQ(Said(), "volume=10 ");
    Tap({232, 136});
    EXPECT_EQ(Said(), "volume=5 ");

    slider.SetValueWithoutNotify(7);
    slider.SetValue(7.2f);
    EXPECT_EQ(Said(), "");
    slider.SetRange(0, 3);
    EXPECT_EQ(Said(), "volume=3 ");
}

TEST_F(ControlsTest, AFieldTakesTypedTextUpToItsLimit)
{
    auto& field = Add<InputField>("name", {{100, 100}, {400, 180}});
    field.characterLimit = 5;
    Listen(field);
    field.onEndEdit.Subscribe(field, [&](std::string const& text) { said += "end:" + text; });

    Type("ignored");
    Tap({200, 140});
    EXPECT_TRUE(GetFrame().textInput);
    Run({{.kind = InputKind::Composition, .text = "けい"}});
    EXPECT_EQ(field.label->GetText(), "けい");
    EXPECT_EQ(field.GetText(), "");
    Type("計画書類一式");
    EXPECT_EQ(Said(), "name=計画書類一 ");

    Press(Key::Left);
    Press(Key::Backspace);
    Press(Key::Home);
    Press(Key::Delete);
    Type("A\n");
    EXPECT_EQ(field.GetText(), "A画書一");
    Press(Key::A, true);
    Type("B");
    EXPECT_EQ(field.GetText(), "B");
    Said();
    Press(Key::Enter);
    EXPECT_EQ(Said(), "end:B");
    EXPECT_FALSE(GetFrame().textInput);

    field.Edit();
    Type("C");
    Press(Key::Escape);
    EXPECT_EQ(field.GetText(), "B") << "given up";
    field.content = InputContent::Digits;
    field.SetText("12a3");
    EXPECT_EQ(field.GetText(), "123");
}

TEST_F(ControlsTest, ADropdownOffersItsOptions)
{
    auto& order = Add<Dropdown>("order", {{100, 400}, {500, 480}});
    order.SetOptions({"レベル", "入手順", "名前"});
    Listen(order);
    Tap({300, 440});
    ASSERT_TRUE(order.IsOpen());
    Run();
    Tap({300, 400 - 16 - 80 - 16 - 40});
    EXPECT_EQ(Said(), "order=1 ");
    EXPECT_EQ(order.caption->GetText(), "入手順");
    EXPECT_FALSE(order.IsOpen());

    Tap({300, 440});
    Tap({900, 50});
    EXPECT_FALSE(order.IsOpen());
    EXPECT_EQ(Said(), "");
}

TEST_F(ControlsTest, ACopyOfAControlHasTheSamePartsAndWorksAlone)
{
    auto& row = Add<RectTransform>("row", {{0, 0}, {900, 600}}).Object();
    Add<Button>("button", {{0, 0}, {100, 50}}, &row);
    auto& toggle = Add<Toggle>("toggle", {{0, 100}, {100, 150}}, &row);
    Add<Slider>("slider", {{0, 200}, {200, 250}}, &row);
    Add<Scrollbar>("bar", {{300, 0}, {320, 200}}, &row);
    Add<ScrollRect>("list", {{400, 0}, {600, 200}}, &row);
    Add<InputField>("field", {{0, 300}, {200, 350}}, &row);
    Add<Dropdown>("dropdown", {{0, 400}, {200, 450}}, &row).SetOptions({"a", "b"});
    Run();
    auto& copy = Instantiate(row, &canvas.Object());
    Run();

    auto const namesIn = [](SceneObject& top) {
        std::string names;
        for (auto* rect : top.GetAllInChildren<RectTransform>(true))
            names += rect == top.transform.rect ? "" : rect->Object().name + " ";
        return names;
    };
    EXPECT_EQ(namesIn(copy), namesIn(row));
    copy.Find("toggle")->Get<Toggle>()->SetIsOn(true);
    copy.Find("slider")->Get<Slider>()->SetValue(1);
    EXPECT_FALSE(toggle.checkmark->IsActiveAndEnabled());
    EXPECT_TRUE(copy.Find("toggle")->Get<Toggle>()->checkmark->IsActiveAndEnabled());
    EXPECT_FLOAT_EQ(row.Find("slider")->Get<Slider>()->handleRect->AnchorMin().x, 0);
}
