#include "scenes/result/Prizes.h"

#include <gtest/gtest.h>

using namespace ziz;
using data::rt::ItemContainer;

namespace {

/// Kind, id and amount of each picture.
std::vector<std::tuple<ItemContainerType, int, int>> Shown(data::rt::BattleResultData const& result, bool isTogether = false)
{
    std::vector<std::tuple<ItemContainerType, int, int>> shown;
    for (auto const& prize : PrizesOf(result, isTogether))
        shown.emplace_back(prize.item.itemType, prize.item.itemId, prize.item.amount);
    return shown;
}

}

TEST(Prizes, HaveAPictureForEachThing)
{
    using enum ItemContainerType;
    data::rt::BattleResultData result;
    result.obtainItems = {{Weapon, 3, 2}, {RecyclePoint, 0, 40}, {Money, 0, 500}, {Skin, 1, 1}, {Character, 7, 1}};
    auto const arrive = [&](bool isNew, int itemId) {
        auto pilot = std::make_shared<data::user::UserGachaResultItem>();
        pilot->isNew = isNew;
        pilot->characterId = 7;
        pilot->itemId = itemId;
        pilot->itemAmount = 1;
        result.obtainCharacters.push_back(std::move(pilot));
    };
    using Pictures = decltype(Shown(result));

    arrive(true, 0);
    arrive(false, 9);
    EXPECT_EQ(Shown(result), (Pictures{{Weapon, 3, 1}, {Weapon, 3, 1}, {Money, 0, 500}, {Character, 7, 1}, {Item, 9, 1}}))
        << "the second of two equal pilots has become an item";
    EXPECT_EQ(Shown(result, true), (Pictures{{Weapon, 3, 2}, {RecyclePoint, 0, 40}, {Money, 0, 500}, {Character, 7, 1}, {Item, 9, 1}}));

    result.obtainCharacters.erase(result.obtainCharacters.begin());
    EXPECT_EQ(Shown(result).back(), std::tuple(Item, 9, 1)) << "whom the player had already he doesn't get again";
}
