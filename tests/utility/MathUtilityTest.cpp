#include "utility/MathUtility.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

using namespace Extensions;

TEST(MathUtility, KnowsRangesAndAngles)
{
    EXPECT_TRUE(MathUtility::InRange(5, 1, 3));
    EXPECT_FALSE(MathUtility::InRange(1, 5, 5));
    EXPECT_FALSE(MathUtility::InRange(2, 2, 2));
    EXPECT_EQ(MathUtility::Sigmoid(0), 0.5);
    EXPECT_FLOAT_EQ(MathUtility::GetAngle({0, 0}, {0, 1}), 90);
    EXPECT_FLOAT_EQ(MathUtility::GetAngle({1, 1}, {0, 1}), 180);
}

TEST(BezierCurve, LeadsFromTheFirstPointToTheLast)
{
    EXPECT_EQ(BezierCurve().Evaluate(0.5f), glm::vec3(0));
    EXPECT_EQ((BezierCurve{{{0, 0, 0}, {2, 4, 6}}}).Evaluate(0.5f), glm::vec3(1, 2, 3));
    EXPECT_EQ((BezierCurve{{{0, 0, 0}, {2, 4, 6}}}).Evaluate(2), glm::vec3(4, 8, 12));
    EXPECT_EQ((BezierCurve{{{0, 0, 0}, {4, 0, 0}, {4, 4, 0}}}).Evaluate(0.5f), glm::vec3(3, 1, 0));

    BezierCurve const many{std::vector<glm::vec3>(100, glm::vec3(1, 2, 3))};
    EXPECT_LT(glm::distance(many.Evaluate(0.3f), glm::vec3(1, 2, 3)), 1e-4f);
}
