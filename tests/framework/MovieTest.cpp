#include "framework/MediaKey.h"
#include "framework/movie/MovieStream.h"

#include "TestFolder.h"
#include "platform/content/ContentFile.h"
#include "utility/File.h"

#include <gtest/gtest.h>

using namespace Modules;

TEST(MovieStream, ShowsPicturesInStepWithTheSoundAndEnds)
{
    MovieStream movie(ContentPath("Movies/Opening.webm"), false);
    auto const sound = movie.Sound();
    ASSERT_TRUE(sound);

    // Where the sound is not heard, the pictures wait for it.
    EXPECT_TRUE(movie.Advance(1));
    EXPECT_FALSE(movie.Advance(1));
    EXPECT_EQ(movie.Now(), 0);

    constexpr double step = 0.1;
    int pictures = 0;
    double seconds = 0;
    for (; !movie.IsOver() && seconds < 60; seconds += step)
    {
        sound->Skip(size_t(step * SoundRate));
        pictures += movie.Advance(step).has_value();
        ASSERT_NEAR(movie.Now(), seconds + step, 2 * step);
    }
    EXPECT_NEAR(seconds, movie.Length(), 3 * step);
    EXPECT_NEAR(pictures, seconds / step, 5);
}

TEST(MovieStream, ReadsWhatTheBuildHasEnciphered)
{
    TestFolder const folder;
    MediaKey::Set("12345");
    ReplaceFile(folder / "movie.webm", AESExtension::Encrypt(MappedFile(ContentPath("Movies/Opening.webm")), *MediaKey::Get()));
    EXPECT_TRUE(MovieStream(folder / "movie.webm", false).Advance(0));
    MediaKey::Set("");
}
