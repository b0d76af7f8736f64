#include "../platform/UiFixture.h"

#include "ui/list/RecyclingList.h"

using namespace ziz;

namespace {

struct Pilot
{
    int number;
    Completion<std::string> name;
};

class PilotCell : public ListCell<Pilot>
{
public:
    Task<> Show(Pilot const& pilot) override
    {
        name = fmt::format("{}?", pilot.number);
        name = co_await pilot.name;
    }

    std::string name;
};

/// Rows are 160 high.
struct ListTest : UiFixture
{
    RecyclingList& AddList(Rect const& place, std::function<void(RecyclingList&)> const& change = [](auto&) {})
    {
        auto& list = Add<RecyclingList>("pilots", place);
        change(list);
        list.SetCells<PilotCell>("tests/Pilot", [this](PilotCell&) { ++made; });
        return list;
    }

    static std::vector<Pilot> Pilots(int count)
    {
        std::vector<Pilot> pilots(static_cast<size_t>(count));
        for (int i = 0; i < count; ++i)
            pilots[size_t(i)].number = i;
        return pilots;
    }

    /// Row numbers and the places of their upper left corners.
    static std::string Seen(RecyclingList const& list)
    {
        std::string text;
        for (auto const* cell : list.Cells())
        {
            auto const place = cell->rect.WorldRect();
            auto const seen = (place & list.rect.WorldRect()).Size();
            if (seen.x > 0 && seen.y > 0)
                text += fmt::format("{}:{},{} ", cell->Index(), place.min.x, place.max.y);
        }
        return text;
    }

    int made = 0;
};

}

TEST_F(ListTest, HasNoMoreCellsThanAreSeenPlusTwo)
{
    auto& list = AddList({{0, 0}, {300, 400}});
    list.SetRows(Pilots(10'000));
    Run();
    EXPECT_EQ(Seen(list), "0:0,400 1:0,240 2:0,80 ");

    struct { int index; ListPlace place; std::string_view seen; } const cases[] = {
        {5000, ListPlace::First, "5000:0,400 5001:0,240 5002:0,80 "},
        {5000, ListPlace::Center, "4999:0,440 5000:0,280 5001:0,120 "},
        {9999, ListPlace::First, "9997:0,480 9998:0,320 9999:0,160 "},
        {0, ListPlace::Last, "0:0,400 1:0,240 2:0,80 "}};
    for (auto const& [index, place, seen] : cases)
    {
        list.ScrollTo(index, place);
        EXPECT_EQ(Seen(list), seen);
    }
    EXPECT_EQ(made, 4);

    Press({100, 50});
    Move({100, 80});
    Move({100, 400});
    EXPECT_EQ(Seen(list), "2:0,400 3:0,240 4:0,80 ");
}

TEST_F(ListTest, StaysWhereItWasWhenItGetsNewRows)
{
    auto& list = AddList({{0, 0}, {300, 320}});
    list.SetRows(Pilots(100));
    list.ScrollTo(50);
    list.SetRows(Pilots(80));
    EXPECT_EQ(Seen(list), "50:0,320 51:0,160 ");
    list.SetRows(Pilots(10));
    EXPECT_EQ(Seen(list), "8:0,320 9:0,160 ");
    list.SetRows(Pilots(0));
    EXPECT_EQ(Seen(list), "");
    list.SetRows(Pilots(1));
    EXPECT_EQ(Seen(list), "0:0,320 ");
}

TEST_F(ListTest, ShowsItsFirstRowWhenAllHaveRoom)
{
    auto& list = AddList({{0, 0}, {300, 320}});
    list.SetRows(Pilots(3));
    list.ScrollTo(2);
    list.rect.SetSize({300, 480});
    Run();
    EXPECT_EQ(Seen(list), "0:0,400 1:0,240 2:0,80 ");
}

TEST_F(ListTest, HidesTheCellsOfRowsThatAreGone)
{
    auto& list = AddList({{0, 0}, {300, 480}});
    auto const standing = [&] { return std::ranges::count_if(list.Content().GetChildren(), [](auto const& cell) { return cell->IsActive(); }); };
    for (int const count : {3, 2, 0, 1, 3, 0})
    {
        list.SetRows(Pilots(count));
        EXPECT_EQ(standing(), count);
        Run();
        EXPECT_EQ(standing(), count);
    }
}

TEST_F(ListTest, WhatComesLateIsNotShownInAnotherRow)
{
    auto& list = AddList({{0, 0}, {300, 160}});
    auto const pilots = Pilots(100);
    list.SetRows(pilots);
    auto const& cell = static_cast<PilotCell&>(*list.Cells().front());
    list.ScrollTo(60);
    int const index = cell.Index();
    ASSERT_GE(index, 60);
    pilots[0].name.Set("Mira");
    Run();
    EXPECT_EQ(cell.name, fmt::format("{}?", index));
    pilots[size_t(index)].name.Set("Tomas");
    Run();
    EXPECT_EQ(cell.name, "Tomas");
}

TEST_F(ListTest, LaysCellsOutInLanesAndWithoutEnd)
{
    auto& grid = AddList({{0, 0}, {320, 400}}, [](auto& list) {
        list.lanes = 3;
        list.spacing = {10, 20};
        list.margin = 5;
    });
    grid.SetRows(Pilots(7));
    EXPECT_EQ(Seen(grid), "0:0,395 1:110,395 2:220,395 3:0,215 4:110,215 5:220,215 6:0,35 ");

    auto& pages = AddList({{400, 0}, {600, 100}}, [](auto& list) {
        list.axis = ListAxis::Horizontal;
        list.endless = true;
    });
    pages.SetRows(Pilots(5));
    pages.ScrollTo(-1);
    EXPECT_EQ(Seen(pages), "4:400,100 ");
    pages.ScrollTo(5);
    EXPECT_EQ(Seen(pages), "0:400,100 ");
}
