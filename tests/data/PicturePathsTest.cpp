#include "data/pictures/PicturePaths.h"
#include "data/runtime/ItemContainer.h"
#include "master/MasterDefinition.h"
#include "master/TextTables.h"

#include <gtest/gtest.h>

using namespace ziz;
using data::rt::ItemContainer;

TEST(PicturePaths, LeadFromThingsToTheirPictures)
{
    auto const tables = Master::NewMasters();
    ASSERT_TRUE(Master::ReadTextTables(tables, "content/master").empty());

    using enum ItemContainerType;
    struct { ItemContainer thing; IconSize size; std::string_view path; } const cases[] = {
        {{Character, 1001, 1}, IconSize::Medium, "Contents/Character/IconM/Outgame_charaIcon_M_1001.png"},
        {{Character, 1001, 1}, IconSize::Small, "Contents/Character/IconS/Outgame_charaIcon_S_1001.png"},
        {{Item, 999, 1}, IconSize::Medium, "Contents/Items/Item_Icon_999.png"},
        {{DiaPaid, 0, 1}, IconSize::Medium, "Contents/Items/Item_Icon_000002.png"},
        {{Skin, 1, 1}, IconSize::Medium, ""},
        {{Character, -1, 1}, IconSize::Medium, ""}};
    for (auto const& [thing, size, path] : cases)
        EXPECT_EQ(PicturePaths::Icon(thing, size), path);
    EXPECT_EQ(PicturePaths::Enemy(0, EnemyPicture::Name), "Contents/Enemy/Name/Enemy_Name_unknown.png");

    auto const inTriumph = [](int pilot) { return PicturePaths::Triumph(*Master::CharacterMaster::GetById(pilot, 1), PilotPicture::Illust); };
    EXPECT_EQ(inTriumph(1001), "Contents/Character/illust/Chara_Pilot_1001.png");
    EXPECT_EQ(inTriumph(2001), "Contents/Character/illust/Chara_Pilot_2001_s.png");
}
