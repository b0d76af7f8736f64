#include "platform/sound/Mixer.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

/// So many frames of the same value.
struct Tone : SoundSource
{
    explicit Tone(size_t length) : rest(length) {}

    size_t Read(std::span<std::array<float, 2>> frames) override
    {
        size_t const count = Skip(frames.size());
        std::ranges::fill(frames.first(count), std::array{0.5f, -0.5f});
        return count;
    }

    size_t Skip(size_t frames) override
    {
        size_t const count = std::min(frames, rest);
        rest -= count;
        return count;
    }

    size_t rest;
};

}

TEST(Mixer, AddsFadesAndEndsWithOrWithoutLoudspeakers)
{
    auto& mixer = Mixer::Get();
    auto const first = mixer.Play(std::make_unique<Tone>(SoundRate), 0.5f);
    auto const second = mixer.Play(std::make_unique<Tone>(100), 1);
    std::vector<std::array<float, 2>> heard(200);
    mixer.Read(heard);
    EXPECT_FLOAT_EQ(heard[0][0], 0.75f);
    EXPECT_FLOAT_EQ(heard[150][1], -0.25f);
    EXPECT_TRUE(second->IsDone());

    first->Stop(0.1f);
    heard.resize(size_t(SoundRate / 20));
    mixer.Read(heard);
    EXPECT_NEAR(heard.back()[0], 0.125f, 0.01f);
    EXPECT_FALSE(first->IsDone());
    mixer.Advance(0.06);
    EXPECT_TRUE(first->IsDone());

    auto const paused = mixer.Play(std::make_unique<Tone>(SoundRate), 1);
    paused->SetPaused(true);
    mixer.Advance(2);
    EXPECT_FALSE(paused->IsDone());
    paused->SetPaused(false);
    mixer.Advance(0.9);
    EXPECT_FALSE(paused->IsDone());
    mixer.Advance(0.2);
    EXPECT_TRUE(paused->IsDone());
}
