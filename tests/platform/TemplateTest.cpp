#include "platform/Frame.h"
#include "platform/content/Animator.h"
#include "platform/content/ContentFile.h"
#include "platform/content/ContentRecord.h"
#include "platform/content/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LayoutElement.h"
#include "platform/ui/Toggle.h"
#include "TestFolder.h"

#include <fstream>

#include <gtest/gtest.h>

using namespace platform;

namespace {

struct PageView : Component
{
    Ref<Text> title;
    Ref<Button> nextButton;
    std::vector<Ref<Button>> tabs;
    Ref<SceneObject> row;
    glm::vec2 swipe{0};
    std::vector<int> prices;
    FIELDS(PageView, title, nextButton, tabs, row, swipe, prices)
};

struct BookView : Component
{
    void OnWake() override
    {
        openButton->onClick.Subscribe(*this, [this] { ++opened; });
    }

    Ref<Button> openButton;
    Ref<PageView> page;
    Ref<Image> picture;
    Ref<InputField> search;
    Ref<Graphic> anyGraphic;
    int opened = 0;
    FIELDS(BookView, openButton, page, picture, search, anyGraphic)
};

struct ShelfView : Component
{
    Ref<BookView> book;
    FIELDS(ShelfView, book)
};

struct Shot
{
    float time = 0;
    std::vector<std::string> sounds;
    FIELDS(Shot, time, sounds)
};

struct GunSettings : ContentRecord<GunSettings>
{
    int power = 7;
    std::vector<Shot> shots;
    std::map<std::string, glm::vec3> muzzles;
    std::optional<float> heat = 1.f;
    std::shared_ptr<GunSettings const> next;
    FIELDS(GunSettings, power, shots, muzzles, heat, next)
};

struct Gun : Component
{
    std::shared_ptr<GunSettings const> settings;
    Ref<Animator> animator;
    FIELDS(Gun, settings, animator)
};

struct TemplateTest : testing::Test
{
    TemplateTest()
    {
        Scheduler::Get().Reopen();
        SetContentFolder(folder);
        ForgetTemplates();
        static bool const listens = (AddLogListener([](LogType type, std::string_view text) {
            if (type != LogType::Log)
                told.emplace_back(text);
        }), true);
        (void)listens;
        told.clear();
        tree->Wake();
        canvas.Add<Canvas>();
    }

    ~TemplateTest() override
    {
        Scheduler::Get().Shutdown();
        SetContentFolder("content");
    }

    void Write(std::string_view file, std::string_view text) { std::ofstream(folder / file) << text; }

    void Tap(Button& button)
    {
        GetFrame().Run(0.02);
        auto at = button.rect.WorldRect().Center();
        for (auto kind : {InputKind::PointerDown, InputKind::PointerUp})
        {
            GetFrame().input = {{.kind = kind, .position = at}};
            GetFrame().Run(0.02);
        }
    }

    static inline std::vector<std::string> told;
    TestFolder const folder;
    Own<SceneTree> tree = Make<SceneTree>("test");
    SceneObject& canvas = tree->Add("canvas");
};

}

TEST_F(TemplateTest, AClassWithoutAFileIsSeenAndTapped)
{
    auto& book = LoadTemplate<BookView>("Book", canvas);
    EXPECT_EQ(told, std::vector<std::string>{"There is no Book.tree: it is made from the fields of BookView"});
    EXPECT_EQ(book.page->title->GetText(), "title");
    ASSERT_EQ(book.page->tabs.size(), 1u);
    EXPECT_TRUE(book.anyGraphic);
    EXPECT_EQ(&book.page->Object(), book.Object().Find("page")) << "references point into the copy";

    Tap(*book.openButton);
    EXPECT_EQ(book.opened, 1);
    EXPECT_EQ(book.openButton->Label().GetText(), "openButton");

    auto screen = canvas.Get<Canvas>()->rect.WorldRect();
    std::vector<Rect> places;
    for (auto const& child : book.Object().GetChildren())
    {
        auto place = child->transform.rect->WorldRect();
        EXPECT_TRUE(screen.Contains(place)) << child->name;
        for (auto const& other : places)
            EXPECT_TRUE((place & other).IsEmpty()) << child->name;
        places.push_back(place);
    }
    told.clear();
    LoadTemplate<BookView>("Book", canvas);
    EXPECT_TRUE(told.empty()) << "a template is read once";
}

TEST_F(TemplateTest, AFileRefinesWhatItNames)
{
    Write("Row.tree", "Text: text row\n");
    Write("Page.tree", R"(
# A page.
PageView: swipe 2 3, row @Row
    prices [1, 2,3]
panel
    Object: active false, layer 5, tag Frame
    Image: off, color #ff000080
    title
        Text: text "Two words, # and \"more\"\n"   # said
tabs
    Object: size 300
tabs
nextButton
    Object: anchor 1 0, text Next
second = Row
    Text: style {size 12, wrap false}
)");
    auto& page = LoadTemplate<PageView>("Page", canvas);
    EXPECT_EQ(told, std::vector<std::string>{});
    EXPECT_EQ(page.swipe, glm::vec2(2, 3));
    EXPECT_EQ(page.prices, (std::vector{1, 2, 3}));

    auto* panel = page.Object().Find("panel");
    EXPECT_FALSE(panel->IsActiveSelf());
    EXPECT_EQ(panel->layer, 5);
    EXPECT_EQ(panel->tag, "Frame");
    EXPECT_FALSE(panel->Get<Image>()->IsEnabled());
    EXPECT_EQ(panel->Get<Image>()->GetColor().r, 1);

    EXPECT_EQ(page.title->Object().Parent(), panel) << "what was made for a field moves to where the file has it";
    EXPECT_EQ(page.title->GetText(), "Two words, # and \"more\"\n");
    EXPECT_EQ(page.nextButton->Label().GetText(), "Next");
    EXPECT_EQ(page.nextButton->rect.AnchoredPosition(), glm::vec2(0));
    EXPECT_TRUE(page.nextButton->rect.Width() > 300) << "what the file leaves open stays";
    ASSERT_EQ(page.tabs.size(), 2u) << "a list takes all that are called like it";
    EXPECT_EQ(page.tabs[0]->rect.Size(), glm::vec2(300));

    EXPECT_EQ(page.row->Get<Text>()->GetText(), "row");
    EXPECT_FALSE(page.Object().Find("row")) << "what was made for a field that the file aims elsewhere is gone";
    EXPECT_EQ(page.Object().Find("second")->Get<Text>()->GetText(), "row");
    EXPECT_EQ(page.Object().Find("second")->Get<Text>()->Style().size, 12);
}

TEST_F(TemplateTest, FieldsFindTheirPartsInACopiedTree)
{
    Write("Frame.tree", R"(
plate
    Image:
    title
        Text: text Frame
foot
    nextButton
        Button:
)");
    Write("Book.tree", "page = Frame\n");
    auto& book = LoadTemplate<BookView>("Book", canvas);
    EXPECT_EQ(told, std::vector<std::string>{});
    ASSERT_TRUE(book.page) << "a copy gets the class that the field asks for";
    EXPECT_EQ(&book.page->Object(), book.Object().Find("page"));
    EXPECT_EQ(book.page->title->GetText(), "Frame");
    EXPECT_EQ(&book.page->nextButton->Object(), book.Object().Find("page/foot/nextButton"));
    EXPECT_FALSE(book.Object().Find("page/title")) << "nothing stands in for what is there";

    Write("Cover.tree", "Image:\n");
    Write("Shelf.tree", "book = Cover\n    page = Frame\n");
    auto& shelf = LoadTemplate<ShelfView>("Shelf", canvas);
    ASSERT_TRUE(shelf.book && shelf.book->page);
    EXPECT_EQ(&shelf.book->page->Object(), shelf.Object().Find("book/page")) << "also where the copy around it had no class either";
    EXPECT_EQ(shelf.book->page->title->GetText(), "Frame");
}

TEST_F(TemplateTest, FieldsMeanWhatIsCalledLikeThemBeforeWhatStandsAbove)
{
    Write("Row.tree", R"(
Button:
PageView:
foot
    nextButton
        Button:
)");
    auto& row = LoadTemplate("Row", canvas);
    EXPECT_EQ(&row.Get<PageView>()->nextButton->Object(), row.Find("foot/nextButton"));

    Write("Cover.tree", "Button:\nBookView:\n");
    auto& cover = LoadTemplate("Cover", canvas);
    EXPECT_EQ(&cover.Get<BookView>()->openButton->Object(), &cover);
}

TEST_F(TemplateTest, ALookIsToldInFewWords)
{
    std::filesystem::create_directory(folder / "parts");
    SavePng(folder / "parts/plate.png", Bitmap({8, 8}));
    Write("parts.txt", "# name left top right bottom\nplate 1 2 3 4\n");
    Write("Choice.tree", R"(
Object: anchor 1 0, size 200 80
Image: sprite parts/plate.png, color lamp 0.5
Toggle: inked [icon, label], ink sand, chosenInk dark
icon
    Object: active false
    Image:
label
    Text: style {size 40, wrap false}
    ContentSizeFitter: horizontal Preferred, widest 90
)");
    Write("Page.tree", R"(
choice = Choice
    Object: text "A long name", icon parts/plate.png
group
    Object: size 30
)");
    auto& page = LoadTemplate("Page", canvas);
    GetFrame().Run(0.02);
    EXPECT_EQ(told, std::vector<std::string>{});

    auto* choice = page.Find("choice");
    EXPECT_EQ(choice->transform.rect->Pivot(), glm::vec2(1, 0)) << "it hangs by the corner that it stands in";
    EXPECT_EQ(choice->Get<Image>()->GetColor().a, 0.5f);
    EXPECT_EQ(choice->Get<Image>()->GetSprite()->border, (Border{.left = 1, .bottom = 4, .right = 3, .top = 2}));
    EXPECT_TRUE(choice->Find("icon")->IsActiveSelf());

    auto& label = *choice->Find("label")->Get<Text>();
    EXPECT_EQ(label.rect.Width(), 90);
    EXPECT_EQ(label.Tint(), ParseColor("sand"));
    choice->Get<Toggle>()->SetIsOn(true);
    EXPECT_EQ(label.Tint(), ParseColor("dark"));

    EXPECT_EQ(page.Find("group")->transform.rect->Size(), glm::vec2(30)) << "what has a size needs no other component";
}

TEST_F(TemplateTest, ABrokenLineIsToldAndLeftOut)
{
    Write("Page.tree", R"(PageView: nextButton panel/none
    swipe 1
    swipe x
    prize 5
Imaje: color red
title
    Text: text one two
    CanvasGroup: alpha half
    Image:
Self = Page
)");
    auto& page = LoadTemplate<PageView>("Page", canvas);
    EXPECT_EQ(page.swipe, glm::vec2(1));
    std::vector<std::string> const expected{
        "Page.tree, line 5: expected the name of a component instead of \"Imaje\"",
        "Page.tree, line 9: title shows a graphic already: put another one on a child",
        "Page.tree, line 10: Page.tree contains itself",
        "Page.tree, line 1: expected a path to an object that fits, or none, instead of \"panel/none\"",
        "Page.tree, line 3: expected 2 numbers instead of \"x\"",
        "Page.tree, line 4: expected one of title, nextButton, tabs, row, swipe, prices instead of \"prize 5\"",
        "Page.tree, line 7: expected \",\" or the end of the line instead of \"two\"",
        "Page.tree, line 8: expected a number instead of \"half\""};
    EXPECT_EQ(told, expected);

    Write("Odd.tree", "a\n    b\n  c\n");
    EXPECT_TRUE(LoadTemplate("Odd", canvas).GetInChildren<Text>());
    EXPECT_EQ(told.back(), "Odd.tree, line 3: expected the indentation of a line above: a sign stands in for it");
}

TEST_F(TemplateTest, SettingsAndAnimationsAreNamedByTheirPaths)
{
    Write("Gun.tree", "Gun: settings Gun.txt\nanimator\n    Animator: controller Gun.anim\n");
    Write("Gun.anim", "Fire length 2\n");
    Write("Gun.txt", R"(
shots
    time 0.5, sounds [a, "b c"]
    time 1
        sounds
            d
muzzles
    left 1 0 0
    "far right" 2
heat none
next Missing.txt
)");
    auto& world = tree->Add("world");
    auto& gun = LoadTemplate<Gun>("Gun", world);
    EXPECT_EQ(told, std::vector<std::string>{"There is no Missing.txt: its settings are the usual ones"});
    EXPECT_FALSE(gun.Object().transform.rect) << "only what lies on a canvas has a rectangle";
    EXPECT_EQ(gun.animator->StateLength(), 2);

    auto const& settings = *gun.settings;
    ASSERT_EQ(settings.shots.size(), 2u);
    EXPECT_EQ(settings.shots[0].sounds, (std::vector<std::string>{"a", "b c"}));
    EXPECT_EQ(settings.shots[1].time, 1);
    EXPECT_EQ(settings.shots[1].sounds, std::vector<std::string>{"d"});
    EXPECT_EQ(settings.muzzles.at("far right"), glm::vec3(2));
    EXPECT_FALSE(settings.heat);
    EXPECT_EQ(settings.next->power, 7);
}
