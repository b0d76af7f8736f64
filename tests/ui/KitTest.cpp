#include "../platform/UiFixture.h"

#include "data/runtime/RuntimeData.h"
#include "platform/content/Template.h"
#include "ui/ListWindows.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"

using namespace ziz;

namespace {

struct NumberRow : Component
{
    void Show(int number) { label->SetText(std::to_string(number)); }

    Ref<Text> label;
    FIELDS(NumberRow, label)
};

struct KitTest : UiFixture
{
    ~KitTest() override { EndSingletons(); }
};

}

TEST_F(KitTest, AListReusesItsRowsAndHidesTheRest)
{
    auto& list = LoadTemplate<RowList<NumberRow>>("tests/List", canvas.Object());
    int made = 0;
    list.onNewRow = [&](NumberRow&) { ++made; };
    auto const seen = [&] {
        std::string texts;
        for (auto const* text : list.Object().GetAllInChildren<Text>())
            texts += text->GetText() + " ";
        return texts;
    };
    Run();
    EXPECT_EQ(seen(), "") << "what rows are copies of is never seen";

    list.Show(std::vector{1, 2, 3});
    EXPECT_EQ(seen(), "1 2 3 ");
    list.Show(std::vector{7});
    EXPECT_EQ(seen(), "7 ");
    EXPECT_EQ(list.Rows().size(), 1u);
    list.Show(std::vector{4, 5});
    EXPECT_EQ(seen(), "4 5 ");
    EXPECT_EQ(made, 3);
}

TEST_F(KitTest, AHeaderAlwaysShowsWhatThePlayerHas)
{
    auto& header = *LoadTemplate("kit/Header", canvas.Object()).Get<ScreenHeader>();
    auto& data = RuntimeData::CreateInstance();
    data.userStatus->money = 1'234'567;
    data.userStatus->diaFree = 1000;
    data.userStatus->diaPaid = 280;
    Run();
    auto const textOf = [&](std::string_view part) { return header.Object().FindDeep(part)->Get<Button>()->Label().GetText(); };
    EXPECT_EQ(textOf("money"), "999999");
    EXPECT_EQ(textOf("ingot"), "1280");
    data.userStatus->money = 500;
    Run();
    EXPECT_EQ(textOf("money"), "500");
}

TEST_F(KitTest, AGroupOfAFilterGoesWithItsParts)
{
    LocalData::FilterOption const items{.text = "素材", .parts = {{.text = "鋼"}, {.text = "油"}}};
    auto const filter = std::make_shared<LocalData::FilterData>(LocalData::FilterData{"", {{.title = "種類", .options = {items}}}});
    auto& window = LoadTemplate<FilterWindow>("windows/FilterWindow", canvas.Object());
    window.Prepare(filter);
    auto const option = [&](std::string_view name) -> Toggle& {
        auto const texts = window.Object().GetAllInChildren<Text>(true);
        return *(*std::ranges::find(texts, name, &Text::GetText))->Object().GetInParents<Toggle>();
    };
    option("素材").SetIsOn(false);
    EXPECT_FALSE(option("鋼").IsOn() || option("油").IsOn());
    option("油").SetIsOn(true);
    EXPECT_TRUE(option("素材").IsOn());
    option("油").SetIsOn(false);
    EXPECT_FALSE(option("素材").IsOn()) << "nothing of it is left";
}
