#include "platform/graphics/ShelfPacker.h"

#include <gtest/gtest.h>

#include <random>

using namespace platform;

TEST(ShelfPacker, NeverGivesTheSameRoomTwiceAndTakesAllOfItBack)
{
    struct Taken { glm::ivec2 corner, size; };
    constexpr int Size = 256;
    ShelfPacker packer(Size);
    std::vector<Taken> taken;
    std::mt19937 random(1);
    for (int step = 0; step < 5000; ++step)
    {
        glm::ivec2 const size(1 + random() % 40, 1 + random() % 40);
        auto const corner = packer.Add(size);
        if (!taken.empty() && (!corner || random() % 3 == 0))
        {
            std::swap(taken[random() % taken.size()], taken.back());
            packer.Remove(taken.back().corner);
            taken.pop_back();
        }
        if (!corner)
            continue;

        ASSERT_TRUE(corner->x >= 0 && corner->y >= 0 && corner->x + size.x <= Size && corner->y + size.y <= Size);
        for (auto const& [other, otherSize] : taken)
            ASSERT_FALSE(corner->x < other.x + otherSize.x && other.x < corner->x + size.x &&
                         corner->y < other.y + otherSize.y && other.y < corner->y + size.y);
        taken.push_back({*corner, size});
    }

    for (auto const& [corner, size] : taken)
        packer.Remove(corner);
    EXPECT_TRUE(packer.Add({Size, Size}));
}
