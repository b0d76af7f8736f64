#include "framework/story/Library.h"
#include "framework/story/Player.h"

#include <gtest/gtest.h>

using namespace Modules::Story;
using namespace platform;

namespace {

std::shared_ptr<Script const> Written(std::string text)
{
    return std::make_shared<Script const>(Script::Read(ContentFile("test.txt", std::move(text))));
}

/// Gives these answers, then the first to each further choice. Returns how many answers each choice had.
std::vector<size_t> ReadToEnd(std::shared_ptr<Script const> const& script, std::vector<size_t> const& answers)
{
    Player player(script);
    std::vector<size_t> choices;
    for (int waits = 0; waits < 1000; ++waits)
    {
        auto waiting = player.Next();
        if (waiting == Waits::Ended)
            return choices;
        if (waiting != Waits::ForAnswer)
            continue;
        choices.push_back(player.Present().answers.size());
        player.Choose(choices.size() <= answers.size() ? answers[choices.size() - 1] : 0);
    }
    ADD_FAILURE() << "it never ends";
    return choices;
}

}

TEST(Story, EveryTextCanBeReadToItsEndWithEachAnswer)
{
    auto names = AllStories();
    ASSERT_GT(names.size(), 40u);
    for (auto const& name : names)
    {
        SCOPED_TRACE(name);
        auto script = Script::Load(name);
        ASSERT_TRUE(script);
        EXPECT_EQ(Vocabulary::Get().Check(*script), std::vector<std::string>());

        auto choices = ReadToEnd(script, {});
        for (size_t choice = 0; choice < choices.size(); ++choice)
        {
            std::vector<size_t> answers(choice + 1);
            while (++answers.back() < choices[choice])
                ReadToEnd(script, answers);
        }
    }
}

TEST(Story, ShowsWhoStandsWhereAndFollowsAnswers)
{
    Player player(Written("place hangar\n"
                          "enter 1001 left glad\n"
                          "stance 1001 x 80 scale 1.5 color #ff0000\n"
                          "アカリ sad: {PlayerName}！\n"
                          "enter 1002 left\n"
                          "choice\n"
                          "    no -> no\n"
                          "    yes -> yes\n"
                          "label no\n"
                          "end\n"
                          "label yes\n"
                          "ガロ: ……\n"));
    player.parameters["PlayerName"] = "Aki";

    EXPECT_EQ(player.Next(), Waits::ForReader);
    EXPECT_EQ(player.Filled(player.Present().text), "Aki！");
    EXPECT_EQ(player.People()[0].face, Face::sad);
    EXPECT_EQ(player.People()[0].stance.scale, 1.5f);
    EXPECT_EQ(player.Next(), Waits::ForAnswer);
    EXPECT_EQ(player.People()[0].who, "1002");
    player.Choose(1);
    EXPECT_EQ(player.Next(), Waits::ForReader);
    EXPECT_EQ(player.SideOf("ガロ"), Side::left);
    EXPECT_EQ(player.SideOf("アカリ"), std::nullopt);

    // Whoever opens a talk may choose who speaks.
    Player talk(Written("{QveCharacterName}: a"));
    talk.parameters["QveCharacterName"] = "ガロ";
    talk.Next();
    EXPECT_EQ(talk.Speaker(), "ガロ");

    Player later(Written("place hangar\nアカリ: a\nアカリ: b\nend"));
    EXPECT_FALSE(later.Continue("7;"));
    EXPECT_FALSE(later.Continue("x"));
    EXPECT_EQ(later.Next(), Waits::ForReader);
    auto bookmark = later.Bookmark();
    later.Next();
    EXPECT_TRUE(later.Continue(bookmark));
    EXPECT_EQ(later.Present().text, "a");
    EXPECT_EQ(later.Place(), "hangar");
}

TEST(Story, TellsWritersWhatIsWrongAndWhere)
{
    struct { std::string_view text, error; } const cases[] = {
        {"enter", "test.txt, line 1: expected who enters"},
        {"アカリ funny: a", "test.txt, line 1: expected a face instead of \"funny\""},
        {"stance 1001 scale big", "test.txt, line 1: expected x, y, scale or color with its value instead of \"scale\""},
        {"jump up", "test.txt, line 1: expected a command, or a speaker and a colon instead of \"jump\""},
        {"label a\nlabel a", "test.txt, line 2: expected a label of its own instead of \"a\""},
        {"\ngo away", "test.txt, line 2: there is no label away"},
        {"choice\n    yes", "test.txt, line 2: expected an answer -> its label instead of \"yes\""},
        {"label a\nchoice\n    yes -> a up", "test.txt, line 3: expected a label, or a label at x y instead of \"a up\""},
        {"place moon", "test, line 1: unknown place: \"moon\""},
        {"だれか: a", "test, line 1: unknown speaker: \"だれか\""}};

    for (auto const& [text, error] : cases)
        EXPECT_EQ(Vocabulary::Get().Check(*Written(std::string(text))), std::vector<std::string>{std::string(error)});

    // Jumps that lead round without a word.
    EXPECT_EQ(Player(Written("label a\ngo a")).Next(), Waits::Ended);
}
