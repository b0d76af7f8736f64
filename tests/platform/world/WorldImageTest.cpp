#include "platform/Frame.h"
#include "platform/Program.h"
#include "platform/content/ContentFile.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/world/ModelInstance.h"
#include "platform/world/WorldImage.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

struct WorldImageTest : testing::Test
{
    ~WorldImageTest() override
    {
        WorldFrame::wanted = {};
        SceneTree::EndPersistent();
    }

    SceneObject& AddMachine(std::string_view model, std::string_view layer)
    {
        auto& object = world.AddChild(std::string(model));
        object.layer = LayerNumber(layer);
        object.Add<ModelInstance>().SetModel(Model::Load(ContentPath(fmt::format("world/models/{}.tree", model))));
        return object;
    }

    /// Fills a part of the canvas, from one edge to another.
    template <class Shown>
    Shown& AddWidget(float left, float right)
    {
        auto& widget = canvas.Object().AddChild("Widget").Add<Shown>();
        widget.rect.SetAnchors({left, 0}, {right, 1});
        widget.rect.SetOffsets({0, 0}, {0, 0});
        return widget;
    }

    Camera& AddCamera(std::string_view layer)
    {
        auto& camera = world.AddChild("Camera").Add<Camera>();
        camera.Object().transform.localPosition = {0, 8, -40};
        camera.layers = {layer};
        camera.hasSurroundings = false;
        return camera;
    }

    Program program{{.size = {400, 200}, .offscreen = true}};
    SceneObject& world = SceneTree::Persistent().Add("World");
    Canvas& canvas = SceneTree::Persistent().Add("Canvas").Add<Canvas>();
};

}

TEST_F(WorldImageTest, ShowsWhatItsOwnCameraSeesBeforeNothing)
{
    AddMachine("zur_1000", "One");
    AddMachine("zur_2000", "Other");
    AddWidget<Image>(0, 1).SetColor({0, 0, 1, 1});
    AddWidget<WorldImage>(0, 0.5f).camera = AddCamera("One");
    AddWidget<WorldImage>(0.5f, 1).camera = AddCamera("Other");
    EXPECT_EQ(Camera::ThatSee({"Other"}).size(), 1u);

    for (bool const hasFinish : {true, false})
    {
        WorldFrame::wanted.hasFinish = hasFinish;
        for (int i = 0; i < 2; ++i)
            program.RunFrame(0.01, {});
        auto const frame = program.Screenshot();
        int shown = 0, different = 0;
        for (int y = 0; y < 200; ++y)
            for (int x = 0; x < 200; ++x)
            {
                auto const *one = frame.At(x, y), *other = frame.At(x + 200, y);
                shown += one[2] < 250 || one[0] > 5;
                different += std::abs(one[0] - other[0]) + std::abs(one[2] - other[2]) > 40;
            }
        auto const* corner = frame.At(3, 3);
        EXPECT_EQ(std::tuple(corner[0], corner[1], corner[2]), std::tuple(0, 0, 255)) << "nothing stands there";
        EXPECT_GT(shown, 2000);
        EXPECT_GT(different, 1000);
    }
}

TEST_F(WorldImageTest, ALensBlursWhatLiesOutsideItsBand)
{
    AddMachine("zur_1000", "One");
    auto& camera = AddCamera("One");
    AddWidget<WorldImage>(0, 1).camera = camera;
    auto const edgesAfterBlur = [&](float blur, int from, int to) {
        camera.lens.blur = blur;
        for (int i = 0; i < 2; ++i)
            program.RunFrame(0.01, {});
        auto const frame = program.Screenshot();
        int edges = 0;
        for (int y = from; y < to; ++y)
            for (int x = 1; x < 400; ++x)
                edges += std::abs(frame.At(x, y)[0] - frame.At(x - 1, y)[0]) > 60;
        return edges;
    };
    for (int const outer : {0, 150})
        EXPECT_LT(edgesAfterBlur(60, outer, outer + 50), edgesAfterBlur(0, outer, outer + 50) * 3 / 4);
    EXPECT_EQ(edgesAfterBlur(60, 80, 120), edgesAfterBlur(0, 80, 120));
}
