#include "scenes/home/SecretarySpeech.h"

#include "master/MasterDefinition.h"
#include "master/character/Character.h"
#include "master/character/Sound.h"

#include <gtest/gtest.h>

#include <set>

using namespace ziz;

TEST(SecretarySpeech, TellsOfABirthdayThenOfTheDayThenOfAnything)
{
    auto const tables = Master::NewMasters();
    Master::CharacterMaster::Instance().SetRecords({{.id = 1, .characterId = 7, .nameId = 1, .speechTableId = 1, .exceedLimitStage = 1}});
    Master::CharacterNameMaster::Instance().SetRecords({{.id = 1, .birthDay = "2000-12-25"}});
    Master::CharacterSpeechMaster::Instance().SetRecords({{.id = 1}});
    Master::SoundVoiceMaster::Instance().SetRecords(
        {{.id = 7, .home1 = 1, .home2 = 2, .home3 = 3, .homeNight1 = 4, .homeNight2 = 5, .homeNight3 = 6, .homeSeason7 = 7, .homeBirthday = 8}});

    SecretarySpeech speech;
    auto const evening = DateTime::At(2026, 12, 25, 20);
    EXPECT_EQ(speech.Next(7, evening).voiceId, 8);
    EXPECT_EQ(speech.Next(7, evening).voiceId, 7);
    std::set<int> heard;
    for (int i = 0; i < 200; ++i)
        heard.insert(speech.Next(7, evening).voiceId);
    EXPECT_EQ(heard, (std::set{1, 2, 3, 4, 5, 6, 7, 8}));
}

TEST(SpeechPages, HoldThreeLines)
{
    using Pages = std::vector<std::string>;
    EXPECT_EQ(SpeechPages("一\n二\n三\n四"), (Pages{"一\n二\n三", "四"}));
    EXPECT_EQ(SpeechPages(std::string(40, 'a')), Pages{std::string(40, 'a')});
    EXPECT_EQ(SpeechPages(std::string(60, 'a')), (Pages{std::string(57, 'a'), "aaa"}));
}
