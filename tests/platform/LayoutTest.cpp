#include "UiFixture.h"

#include "platform/ui/Image.h"
#include "platform/ui/LayoutElement.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/Text.h"

using namespace platform;

namespace {

struct LayoutTest : UiFixture
{
    template <class Group>
    Group& AddGroup(std::vector<glm::vec2> sizes)
    {
        auto& group = Add<Group>("group", Rect::At({0, 0}, {400, 200}));
        group.padding = {10, 20, 30, 40};
        for (size_t i = 0; i < sizes.size(); ++i)
            Add<Image>(std::to_string(i), Rect::At({0, 0}, sizes[i]), &group.Object());
        return group;
    }

    /// Left, top, width and height of each child within its parent.
    static std::string PlacesIn(LayoutPart const& group)
    {
        std::string places;
        for (auto const& child : group.Object().GetChildren())
        {
            auto const place = child->transform.rect->RectIn(group.rect);
            auto const parent = group.rect.LocalRect();
            places += fmt::format("{},{} {}x{}  ", place.min.x - parent.min.x, parent.max.y - place.max.y, place.Size().x, place.Size().y);
        }
        return places;
    }
};

}

TEST_F(LayoutTest, ARowPlacesSharesAndShrinksItsChildren)
{
    auto& row = AddGroup<HorizontalLayoutGroup>({{50, 50}, {100, 20}});
    row.spacing = 5;
    Run();
    EXPECT_EQ(PlacesIn(row), "10,30 50x50  65,30 100x20  ");

    row.childAlignment = Alignment::LowerRight;
    Run();
    EXPECT_EQ(PlacesIn(row), "225,110 50x50  280,140 100x20  ");

    row.controlWidth = row.controlHeight = row.expandHeight = true;
    auto& first = row.Object().GetChildren()[0]->Add<LayoutElement>();
    first.minSize = {50, 0};
    first.preferredSize = {100, 0};
    auto& second = row.Object().GetChildren()[1]->Add<LayoutElement>();
    second.preferredSize = {100, 0};
    second.flexibleSize = {1, 0};
    Run();
    EXPECT_EQ(PlacesIn(row), "10,30 100x130  115,30 265x130  ") << "what is left over goes to the one that stretches";
    row.rect.SetWidth(160);
    Run();
    EXPECT_EQ(PlacesIn(row), "10,30 75x130  90,30 50x130  ") << "half way between smallest and preferred";
}

TEST_F(LayoutTest, AGridFillsLineByLine)
{
    auto& grid = AddGroup<GridLayoutGroup>(std::vector<glm::vec2>(4, {1, 1}));
    grid.cellSize = {100, 40};
    grid.spacing = {10, 5};
    Run();
    EXPECT_EQ(PlacesIn(grid), "10,30 100x40  120,30 100x40  230,30 100x40  10,75 100x40  ");
    grid.limit = GridLimit::Columns;
    grid.limitCount = 2;
    Run();
    EXPECT_EQ(PlacesIn(grid), "10,30 100x40  120,30 100x40  10,75 100x40  120,75 100x40  ");
    EXPECT_EQ(grid.rect.PreferredSize(), glm::vec2(10 + 20 + 210, 30 + 40 + 85));
    grid.fillColumnsFirst = true;
    grid.limit = GridLimit::Rows;
    Run();
    EXPECT_EQ(PlacesIn(grid), "10,30 100x40  10,75 100x40  120,30 100x40  120,75 100x40  ");
}

TEST_F(LayoutTest, AListGrowsWithItsTexts)
{
    auto& list = AddGroup<VerticalLayoutGroup>({{50, 50}, {50, 50}});
    list.Object().Add<ContentSizeFitter>().vertical = SizeFit::Preferred;
    Run();
    EXPECT_FLOAT_EQ(list.rect.Height(), 170);
    list.Object().GetChildren()[0]->SetActive(false);
    Run();
    EXPECT_FLOAT_EQ(list.rect.Height(), 120);

    list.controlHeight = true;
    auto& text = Add<Text>("text", Rect::At({0, 0}, {200, 0}), &list.Object());
    text.SetText("一行");
    Run();
    float const oneLine = text.rect.Height();
    EXPECT_FLOAT_EQ(oneLine, 48);
    text.SetText("一行目<br>二行目<br>三行目");
    Layout::Rebuild(list.rect);
    EXPECT_FLOAT_EQ(text.rect.Height(), 3 * oneLine);
    EXPECT_FLOAT_EQ(list.rect.Height(), 70 + 3 * oneLine) << "the picture without a sprite asks for nothing";

    text.Object().SetSiblingIndex(0);
    Run();
    EXPECT_FLOAT_EQ(text.rect.RectIn(list.rect).max.y, list.rect.LocalRect().max.y - 30);

    auto& frame = Add<PreferredSizeCopy>("frame", Rect::At({0, 0}, {10, 10}));
    frame.source = list.rect;
    frame.vertical = true;
    frame.padding = {20, 20};
    Run();
    EXPECT_EQ(frame.rect.Size(), glm::vec2(10, list.rect.Height() + 20));
    text.SetText("一行");
    frame.largest.y = 100;
    Run();
    EXPECT_FLOAT_EQ(frame.rect.Height(), 120);
}
