#include "utility/Constants.h"
#include "utility/Scenes.h"

#include <gtest/gtest.h>

using namespace Extensions;

TEST(Constants, KnowTheNamesAndNumbersOfTheirValues)
{
    EXPECT_EQ(int(Layer::FPSGraph), 31);
    EXPECT_EQ(int(Scenes::Warehouse), 68);
    EXPECT_EQ(ToString(Layer::ground), "ground");
    EXPECT_EQ(ToString(Layer(3)), "");
    EXPECT_EQ(FindByName<Layer>("UI_Back"), Layer::UI_Back);
    EXPECT_EQ(FindByName("ui_back", Layer::Water), Layer::Water);
    EXPECT_EQ(Layers::ToLayerMask({Layer::Player, Layer::FPSGraph}), 0x80100000u);
}

TEST(Constants, TellWhereEachSceneLies)
{
    EXPECT_EQ(ScenePath(Scenes::Boot), "Assets/Scenes/Boot.scene");
    EXPECT_EQ(ScenePath(Scenes::BattleResult_ActionPartResult_Item), "Assets/Scenes/BattleResult/ActionPartResult_Item.scene");
}
