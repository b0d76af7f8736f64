// Files, texts and addresses that come from elsewhere and are wrong, by mistake or on purpose.
#include "api/ContentCipher.h"
#include "data/system/SystemModel.h"
#include "framework/movie/MovieStream.h"
#include "framework/story/Script.h"
#include "master/Table.h"
#include "platform/MessagePack.h"
#include "platform/content/AnimatorController.h"
#include "platform/content/ContentFile.h"
#include "platform/graphics/TextTags.h"
#include "platform/sound/SoundClip.h"
#include "platform/world/Model.h"
#include "OwnTime.h"
#include "TestFolder.h"

#include <fstream>

#include <gtest/gtest.h>

using namespace ziz;

namespace {

std::string logged;

struct Row
{
    int id = 0;
    float values[100]{};
    FIELDS(Row, id)
};

struct RowMaster : Master::Table<RowMaster, int, Row>
{
    static constexpr std::string_view FileName = "RowData";
};

void Play(std::string_view film)
{
    Modules::MovieStream movie(fmt::format("tests/server/films/{}.webm", film), true);
    for (int frame = 0; frame < 300; ++frame)
        movie.Advance(0.1);
}

void ReadWritten(std::string_view name, std::string_view text, auto load)
{
    TestFolder const folder;
    std::ofstream(folder / name) << text;
    load(folder / name);
}

void ReadStory(std::string text)
{
    for (auto const& error : Modules::Story::Script::Read(ContentFile("story", std::move(text))).errors)
        logged += error;
}

void ReadRows()
{
    constexpr size_t count = 5'000'000;
    Bytes plain{0x81, 0xa7, 'r', 'e', 'c', 'o', 'r', 'd', 's', 0xdd, count >> 24, count >> 16 & 255, count >> 8 & 255, count & 255};
    plain.resize(plain.size() + count, 0xc0);
    RowMaster().GetFileReader()(CompressMessagePack(plain), std::nullopt);
}

/// Its head tells of 8192 x 8192 pixels.
constexpr uint8_t emptyPicture[] = {0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0x00, 0x00, 0x00, 0x0d, 0x49, 0x48, 0x44, 0x52,
                                    0x00, 0x00, 0x20, 0x00, 0x00, 0x00, 0x20, 0x00, 0x08, 0x06, 0x00, 0x00, 0x00, 0x72, 0xaa, 0xca,
                                    0x59, 0x00, 0x00, 0x00, 0x01, 0x49, 0x44, 0x41, 0x54, 0x78, 0x76, 0xe6, 0x84, 0xe6};

}

TEST(HarmfulInput, IsRefusedWithItsReasonOrDoesNoHarm)
{
    AddLogListener([](LogType, std::string_view text) { logged += text; });
    std::string const tags(1'000'000, '<');
    struct { std::string_view input; std::function<void()> read; std::string_view reason; } const cases[] = {
        {"a film whose pictures change their size", [] { Play("shrink"); }, ""},
        {"a film without pictures", [] { Play("nopictures"); }, ""},
        {"a film of another kind", [] { Modules::MovieStream("content/parts.txt", false); }, "it can't be opened"},
        {"an answer without a label", [] { ReadStory("choice\n    a -> b\n    c\n"); }, "line 3: expected an answer -> its label"},
        {"a model made from itself", [] { ReadWritten("A.tree", "Body = A\n", &Model::Load); }, "A.tree contains itself"},
        {"movements like themselves", [] { ReadWritten("A.anim", "like A\n", &AnimatorController::Load); }, "A.anim contains itself"},
        {"a movement to nowhere", [] { ReadWritten("A.anim", "Open\n    panel.fill\n", &AnimatorController::Load); }, "expected a time"},
        {"a text full of tags", [&] { SplitText(tags, {}, true); }, ""},
        {"a picture that is not there", [] { ReadPng(emptyPicture, "it"); }, "most of the picture is missing"},
        {"a table of nothing", &ReadRows, "too short for its number of records"},
        {"an empty sound", [] { std::make_shared<SoundClip>(Bytes()); }, "it is no Ogg Vorbis sound"},
        {"content that is no Base64", [] { ContentCipher::Decrypt("?", std::string(32, 'a')); }, "not Base64"},
        {"a game server whose wire is open to all", [] { SystemModel::Instance().SetApiUrl("http://localhost.example/api"); }, "by https"},
        {"a game server behind the name of this machine", [] { SystemModel::Instance().SetApiUrl("http://localhost:x@other.example/"); }, "by https"},
        {"a game server without a cipher, in capitals", [] { SystemModel::Instance().SetApiUrl("HTTP://other.example/"); }, "by https"}};

    for (auto const& [input, read, reason] : cases)
    {
        logged.clear();
        OwnTime const time;
        try
        {
            read();
        }
        catch (std::exception const& error)
        {
            logged += error.what();
        }
        EXPECT_LT(time.Seconds(), 1) << input;
        EXPECT_TRUE(reason.empty() ? logged.empty() : logged.find(reason) != logged.npos) << input << ": " << logged;
    }
}
