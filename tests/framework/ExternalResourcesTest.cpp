#include "framework/assets/ExternalResources.h"

#include "TestFolder.h"
#include "platform/Frame.h"
#include "platform/ui/Canvas.h"

#include <gtest/gtest.h>

#include <fstream>
#include <thread>

using namespace Modules;

namespace {

struct GunSettings : ContentRecord<GunSettings>
{
    int power = 0;
    FIELDS(GunSettings, power)
};

struct Assets : testing::Test
{
    Assets()
    {
        Scheduler::Get().Reopen();
        SetContentFolder(folder);
        SavePng(folder / "red.png", Bitmap({3, 2}));
        SavePng(folder / "blue.png", Bitmap({5, 4}));
        std::ofstream(folder / "broken.png") << "no picture";
        std::ofstream(folder / "gun.txt") << "power 7";
    }

    ~Assets() override
    {
        ExternalResources::ReleaseInstance();
        Scheduler::Get().Shutdown();
        SetContentFolder("content");
    }

    template <class T>
    static T Wait(Task<T> task)
    {
        std::optional<T> result;
        [](Task<T> task, std::optional<T>& result) -> Task<> { result = co_await task; }(task, result).Forget();
        for (int i = 0; i < 1000 && !result; ++i)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            GetFrame().Run(0.02);
        }
        return result.value();
    }

    TestFolder const folder;
};

}

TEST_F(Assets, AreLoadedOnceForAllWhoHoldThem)
{
    auto first = ExternalResources::LoadAsset<Sprite>("red.png");
    auto second = ExternalResources::LoadAsset<Sprite>("red.png");
    auto picture = Wait(first);
    EXPECT_EQ(picture->Size(), glm::vec2(3, 2));
    EXPECT_EQ(Wait(second), picture) << "asked for while it was on its way";
    EXPECT_EQ(Wait(ExternalResources::LoadAsset<Sprite>("red.png")), picture);

    std::weak_ptr<Sprite const> watched = picture;
    first = second = {};
    picture.reset();
    EXPECT_TRUE(watched.expired());
    EXPECT_TRUE(Wait(ExternalResources::LoadAsset<Sprite>("red.png")));

    EXPECT_EQ(Wait(ExternalResources::LoadAsset<GunSettings>("gun.txt"))->power, 7);
    EXPECT_EQ(*Wait(ExternalResources::LoadAsset<std::string>("gun.txt")), "power 7");
}

TEST_F(Assets, AreNoneIfMissingBrokenOrOutsideTheContent)
{
    for (auto const& path : std::vector<std::string>{"none.png", "broken.png", "../red.png", "", folder + "/red.png"})
        EXPECT_FALSE(Wait(ExternalResources::LoadAsset<Sprite>(path))) << path;
}

TEST_F(Assets, OfAnImageAreTheLastOnesAskedFor)
{
    auto tree = Make<SceneTree>("test");
    tree->Wake();
    auto& canvas = tree->Add("canvas");
    canvas.Add<Canvas>();
    auto& image = canvas.AddChild("image").Add<Image>();

    auto red = ExternalResources::Show(image, "red.png");
    auto blue = ExternalResources::Show(image, "blue.png");
    EXPECT_FALSE(image.IsEnabled()) << "not the rectangle that an image without a picture is";
    for (int i = 0; i < 1000 && !(red.IsDone() && blue.IsDone()); ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        GetFrame().Run(0.02);
    }
    EXPECT_TRUE(image.IsEnabled());
    EXPECT_EQ(image.GetSprite()->Size(), glm::vec2(5, 4));

    image.SetSprite(nullptr);
    ExternalResources::Show(image, "red.png").Forget();
    EXPECT_TRUE(image.IsEnabled()) << "there at once, as it was loaded just before";
}
