#include "utility/Singleton.h"

#include <gtest/gtest.h>

using namespace Extensions;

namespace {

std::string story;

struct First : Singleton<First>
{
    void OnCreate() override { story += "first "; }
    void OnDispose() override { story += "~first "; }
};

struct Second : Singleton<Second>
{
    void OnCreate() override
    {
        EXPECT_TRUE(Exists());
        EXPECT_EQ(&Instance(), this);
        First::Instance();
        if (fails)
            throw std::runtime_error("not ready");
        story += "second ";
    }
    void OnDispose() override { story += "~second "; }
    static inline bool fails = false;
};

struct Lamp : SingletonComponent<Lamp>
{
};

}

TEST(Singleton, IsMadeOnceAndEndsInReverseOrder)
{
    EXPECT_FALSE(Second::Exists());
    Second::fails = true;
    EXPECT_THROW(Second::Instance(), std::runtime_error);
    EXPECT_FALSE(Second::Exists()) << "a half-made one is not kept";

    Second::fails = false;
    story.clear();
    First::ReleaseInstance();
    Second::Instance();
    First::Instance();
    EXPECT_EQ(story, "~first first second ");

    story.clear();
    EndSingletons();
    EXPECT_EQ(story, "~second ~first ");
    EXPECT_FALSE(First::Exists());
}

TEST(SingletonComponent, KeepsTheFirstOne)
{
    auto tree = Make<SceneTree>("test");
    auto& lamp = tree->Add("a").AddChild("lamp").Add<Lamp>();
    tree->Wake();
    auto& late = tree->Add("late");
    late.Add<Lamp>();
    EXPECT_EQ(Lamp::Instance(), &lamp);
    EXPECT_FALSE(late.IsActive());

    EXPECT_EQ(EngineUtility::GetHierarchyPath(lamp.Object()), "a/lamp");
    auto copies = EngineUtility::Instantiate(lamp.Object(), nullptr, 2);
    EXPECT_EQ(copies[1]->name, "lamp (Clone)");
    tree = nullptr;
    EXPECT_EQ(Lamp::Instance(), nullptr);
}
