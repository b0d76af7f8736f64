#include "data/runtime/GeneralItem.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/ServerClock.h"
#include "data/user/UserData.h"
#include "scenes/warehouse/Shelf.h"

#include <gtest/gtest.h>

using namespace ziz;

namespace {

class Warehouse : public testing::Test
{
protected:
    Warehouse()
    {
        items.SetRecords({{.id = 5, .itemKind = ItemKind::Exchange},
                          {.id = 2, .itemKind = ItemKind::Stamina, .expireType = ItemExpireType::Span},
                          {.id = 3, .itemKind = ItemKind::RandomPresentBox},
                          {.id = data::rt::ExchangedFragment, .itemKind = ItemKind::Exchange},
                          {.id = 7, .itemKind = ItemKind::Reroll}});
        UserData::CreateInstance();
        RuntimeData::CreateInstance();
        for (auto const& [id, amount] : {std::pair(5, 4), {3, 4}, {data::rt::ExchangedFragment, 9}, {7, 1}})
            UserData::Instance()->userItemData.data.push_back(std::make_shared<data::user::UserItem>(data::user::UserItem{.id = id, .itemId = id, .amount = amount}));
        for (int const days : {9, 2, -1})
        {
            data::user::UserItemExpire const stack{.id = 100 + days, .itemId = 2, .amount = days + 10, .expireDate = ServerDate(ServerClock::NetworkDate() + std::chrono::days(days))};
            UserData::Instance()->userItemExpireData.data.push_back(std::make_shared<data::user::UserItemExpire>(stack));
        }
        RuntimeData::Instance()->itemData.Init();
    }
    ~Warehouse() override
    {
        RuntimeData::DeleteInstance();
        UserData::DeleteInstance();
    }

    /// Their ids; those that expire as the days that are left.
    static std::vector<int> Shown(int sortedBy, CommonSortOrderType order)
    {
        auto shown = ItemsOn(Shelf::Items);
        std::erase_if(shown, [](auto const& item) { return !IsShown(*item); });
        Sort(shown, LocalData::SortData("Warehouse", sortedBy, order, 0, 0));
        std::vector<int> told;
        for (auto const& item : shown)
            told.push_back(item->itemId() == 2 ? -(item->amount() - 10) : item->itemId());
        return told;
    }

    Master::ItemMaster items;
};

}

TEST_F(Warehouse, ShowsWhatIsOfUseInTheOrderThatThePlayerWants)
{
    constexpr auto up = CommonSortOrderType::Ascending, down = CommonSortOrderType::Descending;
    struct { int sortedBy; CommonSortOrderType order; std::vector<int> shown; } const cases[] = {
        {0, up, {-2, -9, 3, 5}}, {0, down, {5, 3, -2, -9}},
        {1, up, {-2, -9, 3, 5}}, {1, down, {-9, -2, 3, 5}},
        {2, up, {3, 5, -2, -9}}, {2, down, {-9, -2, 3, 5}}};
    for (auto const& [sortedBy, order, shown] : cases)
        EXPECT_EQ(Shown(sortedBy, order), shown) << "sorted by " << sortedBy << (order == up ? ", ascending" : ", descending");
    EXPECT_EQ(ItemsOn(Shelf::ZurFragments).size(), 1u) << "what changes a ZUR's traits lies with its fragments";
}

TEST_F(Warehouse, PromisesNothingThatItDoesNotShow)
{
    auto const& box = RuntimeData::Instance()->itemData;
    UserData::Instance()->userItemData.Get(data::rt::ExchangedFragment)->isNew = true;
    EXPECT_FALSE(box.UpdateCheck());
    UserData::Instance()->userItemData.Get(3)->isNew = true;
    EXPECT_TRUE(box.UpdateCheck());
}
