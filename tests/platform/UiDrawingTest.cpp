#include "UiFixture.h"

#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Look.h"
#include "platform/ui/QuadClipImage.h"
#include "platform/ui/Text.h"
#include "platform/ui/UIBlurImage.h"

#include <random>

using namespace platform;

namespace {

/// Too large for the shared pages.
Bitmap Plain(int brightness)
{
    Bitmap picture({600, 10});
    std::ranges::fill(picture.pixels, uint8_t(brightness * 25));
    return picture;
}

struct UiDrawingTest : UiFixture
{
    Bitmap Draw()
    {
        GetFrame().Run(1.0 / 60, &renderer.Begin({400, 300}));
        renderer.End();
        return renderer.Screenshot();
    }

    Bitmap DrawAnew()
    {
        for (auto* graphic : canvas.Object().GetAllInChildren<Graphic>())
            graphic->Redraw();
        return Draw();
    }

    Window window{{.size = {400, 300}, .offscreen = true}};
    Renderer renderer;
};

}

TEST_F(UiDrawingTest, AMaskMayCutTwoCorners)
{
    GetFrame().size = {400, 300};
    auto& mask = Add<Mask>("mask", Rect::At({100, 100}, {100, 100}));
    mask.cut = 40;
    Look::AddImage(mask.Object(), "inside", nullptr, White);
    auto const picture = Draw();
    auto const isLit = [&](int x, int y) { return *picture.At(x, 299 - y) > 128; };
    EXPECT_FALSE(isLit(110, 190));
    EXPECT_FALSE(isLit(190, 110));
    for (auto const& [x, y] : {std::pair(110, 110), {190, 190}, {150, 150}, {150, 195}})
        EXPECT_TRUE(isLit(x, y)) << x << " " << y;
}

TEST_F(UiDrawingTest, APictureMayHaveFreeCornersAndAdornedEdges)
{
    GetFrame().size = {400, 300};
    auto& quad = Add<QuadClipImage>("quad", Rect::At({100, 100}, {200, 100}));
    quad.bottomRight = {0.5f, 0};
    auto& ornament = Add<RectTransform>("ornament", {{0, 0}, {10, 10}}, &quad.Object());
    quad.ornaments = {{.edge = QuadEdge::Right, .object = ornament, .border = 0.1f, .shortest = 50}};
    auto const picture = Draw();
    auto const isLit = [&](int x, int y) { return *picture.At(x, 299 - y) > 128; };
    EXPECT_TRUE(isLit(110, 110));
    EXPECT_TRUE(isLit(260, 190));
    EXPECT_FALSE(isLit(260, 110));
    EXPECT_TRUE(ornament.Object().IsActive());
    EXPECT_EQ(glm::round(ornament.WorldRect().Center()), glm::vec2(250, 150));
    quad.ornaments[0].edge = QuadEdge::Left;
    Draw();
    EXPECT_FALSE(ornament.Object().IsActive()) << "it is the rectangle's border";
}

TEST_F(UiDrawingTest, LightIsAddedAndMotionsMoveOnlyTheLook)
{
    GetFrame().size = {400, 300};
    Add<Image>("wall", {{0, 0}, {400, 300}}).SetColor({0, 0.5f, 0, 1});
    auto& lamp = Add<Image>("lamp", {{100, 100}, {200, 200}});
    lamp.SetColor({0.5f, 0, 0, 1});
    lamp.SetGlowing(true);
    lamp.rect.zoom = 0.5f;
    lamp.rect.shift = {100, 0};
    auto const picture = Draw();
    auto const colorAt = [&](int x, int y) { return std::pair<int, int>(picture.At(x, 299 - y)[0], picture.At(x, 299 - y)[1]); };
    EXPECT_EQ(colorAt(150, 150), std::pair(0, 128));
    EXPECT_EQ(colorAt(250, 150), std::pair(128, 128));
    EXPECT_EQ(colorAt(280, 150), std::pair(0, 128));
    EXPECT_EQ(lamp.rect.Size(), glm::vec2(100));
}

TEST_F(UiDrawingTest, WhatIsBehindABlurLosesItsEdgesAndNothingElseDoes)
{
    GetFrame().size = {400, 300};
    Add<Image>("lamp", {{0, 0}, {200, 300}});
    Add<UIBlurImage>("blur", {{0, 0}, {400, 150}});
    auto const picture = Draw();
    auto const brightness = [&](int x, int y) { return int(*picture.At(x, 299 - y)); };
    EXPECT_EQ(brightness(190, 250), 255);
    EXPECT_EQ(brightness(210, 250), 0);
    EXPECT_LT(brightness(190, 50), 240);
    EXPECT_GT(brightness(210, 50), 15);
    EXPECT_EQ(brightness(20, 50), 255);
    EXPECT_EQ(brightness(380, 50), 0);
}

TEST_F(UiDrawingTest, FramesThatRepeatLookLikeFramesDrawnAnew)
{
    GetFrame().size = {400, 300};
    auto const large = std::make_shared<Texture>(Plain(5));
    std::vector<Image*> images;
    std::vector<Text*> texts;
    for (int i = 0; i < 12; ++i)
    {
        images.push_back(&Add<Image>("image", Rect::At({i % 4 * 100, i / 4 * 100}, {90, 90})));
        images.back()->SetSprite(i % 5 ? Look::RoundedBox() : std::make_shared<Sprite>(large));
        texts.push_back(&Look::AddLabel(images.back()->Object(), std::to_string(i)));
    }
    auto& group = images[5]->Object().Add<CanvasGroup>();

    std::mt19937 random(7);
    std::function<void(Image&, Text&, int)> const changes[] = {
        [](Image& image, Text&, int) { image.SetColor({0.5f, 1, 0.2f, 1}); },
        [](Image& image, Text&, int) { image.SetTint({0.5f, 0.5f, 1, 1}); },
        [](Image& image, Text&, int amount) { image.SetFillAmount(float(amount) / 10), image.SetFill(ImageFill::FromLeft); },
        [](Image& image, Text&, int) { image.SetSprite(Look::Disc()); },
        [](Image& image, Text&, int) { image.Object().transform.localScale.x *= 0.9f; },
        [](Image& image, Text&, int amount) { image.rect.SetSize({amount * 10, 50}); },
        [](Image& image, Text&, int amount) { image.SetActive(amount % 2 == 0); },
        [](Image& image, Text&, int amount) { image.Object().SetSiblingIndex(size_t(amount)); },
        [](Image& image, Text&, int) { image.Object().GetOrAdd<Mask>(); },
        [](Image&, Text& text, int amount) { text.SetText(fmt::format("装備{}", amount)); },
        [](Image&, Text& text, int amount) { text.SetFontSize(float(10 + amount)); },
        [&](Image&, Text&, int amount) { group.alpha = float(amount) / 10; },
        [&](Image&, Text&, int amount) { large->Replace(Plain(amount)); }};

    Draw();
    for (int i = 0; i < 100; ++i)
    {
        size_t const which = random() % images.size(), change = random() % std::size(changes);
        changes[change](*images[which], *texts[which], int(random() % 10));
        auto const repeated = Draw();
        ASSERT_TRUE(repeated.pixels == DrawAnew().pixels) << "after change " << change << " in round " << i;
    }
}
