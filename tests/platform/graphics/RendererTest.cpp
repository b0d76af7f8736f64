#include "platform/Log.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Sprite.h"
#include "platform/graphics/TextLayout.h"
#include "platform/graphics/Window.h"

#include <SDL.h>
#include <gtest/gtest.h>

using namespace platform;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1};

/// Upper half red, lower half green.
std::shared_ptr<Texture> TwoHalves(glm::ivec2 size)
{
    Bitmap picture(size);
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
        {
            picture.At(x, y)[y < size.y / 2 ? 0 : 1] = 255;
            picture.At(x, y)[3] = 255;
        }
    return std::make_shared<Texture>(std::move(picture));
}

class RendererTest : public testing::Test
{
protected:
    void End()
    {
        figures = renderer->End();
        frame = renderer->Screenshot();
    }

    /// A pixel of the frame as "rrggbb"; y grows upward.
    std::string At(int x, int y) const
    {
        auto const* pixel = frame.At(x, frame.size.y - 1 - y);
        return fmt::format("{:02x}{:02x}{:02x}", pixel[0], pixel[1], pixel[2]);
    }

    Window window{{.size = {200, 100}, .offscreen = true}};
    std::optional<Renderer> renderer{std::in_place};
    FrameFigures figures;
    Bitmap frame;
};

}

TEST_F(RendererTest, DrawsInOrderAndMixesColours)
{
    DrawList& list = renderer->Begin({200, 100});
    list.Fill({{10, 10}, {50, 50}}, Red);
    list.Fill({{30, 30}, {70, 70}}, {0, 0, 1, 0.5f});
    list.SetTransform(Affine::Move({150, 50}) * Affine::Turn(glm::radians(45.0f)) * Affine::Scale({2, 2}));
    list.Fill({{-10, -10}, {10, 10}}, Green);
    End();

    EXPECT_EQ(At(20, 20), "ff0000");
    EXPECT_EQ(At(40, 40), "7f0080");
    EXPECT_EQ(At(60, 60), "000080");
    EXPECT_EQ(At(150, 74), "00ff00");     // the upper tip of the turned square
    EXPECT_EQ(At(168, 68), "000000");
    EXPECT_EQ(figures.drawCalls, 1);
}

TEST_F(RendererTest, ClipsWhatIsInsideBothRectangles)
{
    DrawList& list = renderer->Begin({200, 100});
    list.PushClip({{20, 20}, {100, 80}});
    list.PushClip({{50, 0}, {200, 60}});
    list.SetTransform(Affine::Move({75, 40}) * Affine::Turn(0.3f));
    list.Fill({{-90, -90}, {90, 90}}, Red);
    list.PopClip();
    list.SetTransform({});
    list.Draw(Sprite(TwoHalves({16, 16})), {{0, 70}, {30, 90}});
    list.PopClip();
    End();

    struct { int x, y; std::string_view color; } const pixels[] = {
        {50, 20, "ff0000"}, {99, 59, "ff0000"}, {49, 40, "000000"}, {100, 40, "000000"}, {75, 19, "000000"}, {75, 60, "000000"},
        {25, 71, "00ff00"}, {19, 71, "000000"}, {25, 80, "000000"}};
    for (auto const& [x, y, color] : pixels)
        EXPECT_EQ(At(x, y), color) << x << ", " << y;
}

TEST_F(RendererTest, ShowsSpritesUprightWhetherTheyShareAPageOrNot)
{
    Sprite const small(TwoHalves({16, 16})), large(TwoHalves({1024, 64}));
    Sprite const lowerHalf(small.texture, {{0, 0}, {1, 0.5f}});
    DrawList& list = renderer->Begin({200, 100});
    list.Draw(small, {{0, 0}, {40, 40}});
    list.Draw(large, {{50, 0}, {90, 40}});
    list.Draw(lowerHalf, {{100, 0}, {140, 40}}, {0.5f, 0.5f, 0.5f, 1});
    End();

    for (int x : {20, 70})
    {
        EXPECT_EQ(At(x, 30), "ff0000");
        EXPECT_EQ(At(x, 10), "00ff00");
    }
    EXPECT_EQ(At(120, 20), "008000");
    EXPECT_EQ(figures.drawCalls, 3);
}

TEST_F(RendererTest, KeepsTheBorderOfAStretchedSprite)
{
    Sprite const frameSprite(TwoHalves({8, 8}), {.left = 2, .bottom = 4, .right = 2, .top = 4});
    DrawList& list = renderer->Begin({200, 100});
    list.Draw(frameSprite, {{0, 0}, {100, 80}});
    list.Draw(frameSprite, {{120, 0}, {123, 4}});
    End();

    EXPECT_EQ(At(50, 2), "00ff00");
    EXPECT_EQ(At(50, 77), "ff0000");
    EXPECT_EQ(At(121, 0), "00ff00");
    EXPECT_EQ(At(121, 3), "ff0000");
}

TEST_F(RendererTest, DrawsTextInItsBoxAndColours)
{
    TextLayout text;
    text.SetText("■<color=blue>■</color>", {.size = 40});
    text.Place({200, 60});
    renderer->Begin({200, 100}).Draw(text, {10, 90}, Red);
    End();

    EXPECT_EQ(At(30, 66), "ff0000");
    EXPECT_EQ(At(70, 66), "0000ff");
    EXPECT_EQ(At(100, 66), "000000");
    EXPECT_EQ(figures.drawCalls, 1);
}

TEST_F(RendererTest, MarksAMissingPictureAndSaysSoOnce)
{
    static std::vector<std::string> log;
    AddLogListener([](LogType, std::string_view line) { log.emplace_back(line); });
    auto const sprite = Sprite::Load("no/such/picture.png");
    renderer->Begin({200, 100}).Draw(*sprite, {{0, 0}, {64, 64}});
    End();

    EXPECT_EQ(At(8, 8), "ff00ff");
    EXPECT_EQ(At(24, 8), "000000");
    ASSERT_EQ(log.size(), 1u);
    EXPECT_NE(log[0].find("no/such/picture.png"), std::string::npos);
}

TEST_F(RendererTest, ShowsATextureAgainAfterTheRendererWasReplaced)
{
    auto const file = std::filesystem::path(testing::TempDir()) / "halves.png";
    renderer->Begin({200, 100}).Draw(Sprite(TwoHalves({200, 100})), {{0, 0}, {200, 100}});
    End();
    SavePng(file, frame);

    Sprite const fromFile(std::make_shared<Texture>(file)), fromMemory(TwoHalves({600, 600}));
    for (int i = 0; i < 2; ++i)
    {
        renderer.reset();
        renderer.emplace();
        DrawList& list = renderer->Begin({200, 100});
        list.Draw(fromFile, {{0, 0}, {100, 100}});
        list.Draw(fromMemory, {{100, 0}, {200, 100}});
        End();
        EXPECT_EQ(At(50, 75) + At(50, 25) + At(150, 75) + At(150, 25), "ff000000ff00ff000000ff00");
    }
    std::filesystem::remove(file);
}

TEST_F(RendererTest, PassesOnWhatTheUserDoes)
{
    window.TakeEvents();
    SDL_Event press{.type = SDL_MOUSEBUTTONDOWN};
    press.button.button = SDL_BUTTON_LEFT;
    press.button.x = 30;
    press.button.y = 10;
    SDL_PushEvent(&press);
    for (int64_t finger : {70, 80})
    {
        SDL_Event touch{.type = SDL_FINGERDOWN};
        touch.tfinger.fingerId = finger;
        touch.tfinger.x = touch.tfinger.y = 0.25f;
        SDL_PushEvent(&touch);
    }

    auto const events = window.TakeEvents();
    ASSERT_EQ(events.size(), 3u);
    EXPECT_EQ(events[0].kind, InputKind::PointerDown);
    EXPECT_EQ(events[0].position, glm::vec2(30.5f, 89.5f));
    EXPECT_EQ(events[1].position, glm::vec2(50, 75));
    EXPECT_EQ(events[2].pointer, 1);
}
