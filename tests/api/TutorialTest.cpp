// How far a new player is in his first hour, on the device and on the server.
#include "PlayFixture.h"

#include "api/Tutorial.h"
#include "data/quest/SquadRules.h"

using namespace ziz;

namespace {

class TutorialTest : public PlayFixture
{
protected:
    static TutorialManager& Lessons() { return TutorialManager::Instance(); }
    static int Step() { return Lessons().Step(); }

    static void GoTo(int step)
    {
        while (Step() < step)
            Lessons().LocalNext();
    }
};

}

TEST_F(TutorialTest, OnlyGoesOnAndIsTakenUpWhereTheServerKnowsIt)
{
    JoinAs("New", TutorialStep::OrganizeCharacter);
    Lessons().Update(0);
    EXPECT_EQ(Lessons().RequestTutorialStep(TutorialStep::OrganizeZur), 0) << "that comes later";
    EXPECT_EQ(Lessons().RequestTutorialStep(TutorialStep::OrganizeCharacter), TutorialStep::OrganizeZur);
    GoTo(TutorialStep::OrganizeSupportCharacter);

    SystemModel::Instance().onReturnToTitle.Send();
    EXPECT_FALSE(Lessons().IsTeaching()) << "on the title the back key works";
    Login();
    EXPECT_EQ(Step(), TutorialStep::OrganizeCharacter) << "the steps since are on the device only";

    EXPECT_FALSE(IsGivenUp(Tutorial::Next()));
    Login();
    EXPECT_EQ(Step(), TutorialStep::OrganizeZur);
    auto const skipping = Tutorial::SkipAll();
    RunUntil([&] { return skipping.IsDone(); });
    EXPECT_TRUE(Lessons().IsEnd());
    EXPECT_NE(SavedSquad(1)[0].characterId, 0) << "nothing is hidden any more";
    Lessons().Update(TutorialStep::Gacha);
    Lessons().LocalNext();
    EXPECT_EQ(Step(), TutorialStep::End);
    EXPECT_EQ(Lessons().RequestTutorialStep(TutorialStep::End), 0);
}

TEST_F(TutorialTest, ASquadStaysAsTheNewPlayerHasMadeIt)
{
    JoinAs("New", TutorialStep::OrganizeCharacter);
    auto squad = SavedSquad(1);
    EXPECT_EQ(squad[0].characterId, 0) << "he is to make it himself";
    auto const pilot = Runtime().characters.front()->Id();
    auto const zur = Runtime().zurs.front()->Id();

    GoTo(TutorialStep::OrganizeDecide);
    Put(squad, 0, OrganizeItem::Character, pilot);
    Put(squad, 0, OrganizeItem::ZUR, zur);
    ASSERT_TRUE(Await(client->OrganizeSaveGroup(1, squad, false)));
    EXPECT_EQ(Step(), TutorialStep::OrganizeAuto);
    EXPECT_EQ(SavedSquad(1)[0].characterId, pilot);

    ASSERT_TRUE(Await(client->OrganizeSaveGroup(1, squad, false)));
    EXPECT_EQ(Step(), TutorialStep::OrganizeEnd);
    Login();
    EXPECT_EQ(Step(), TutorialStep::HomeToQuest) << "the program had ended before others were told of his unit";
    EXPECT_EQ(SavedSquad(1)[0].characterId, pilot);
    EXPECT_EQ(Runtime().userStatus->unitCharacterId, pilot);
}

TEST_F(TutorialTest, TheFirstDrawCostsNothingAndMayBeRepeatedUntilItIsAccepted)
{
    int const gacha = TutorialManager::GetTutorialGachaId();
    JoinAs("New", TutorialStep::IntroBattle);
    EXPECT_FALSE(Await(client->TutorialGachaDraw(gacha, 10))) << "not yet";

    JoinAs("New", TutorialStep::Gacha);
    EXPECT_EQ(Runtime().characters.size(), 3u) << "so that most who come are new";
    ASSERT_TRUE(Await(client->TutorialGachaDraw(gacha, 10)));
    ASSERT_TRUE(Await(client->TutorialGachaDraw(gacha, 10)));
    EXPECT_EQ(Runtime().characters.size(), 3u);
    ASSERT_TRUE(Await(client->TutorialGachaAccept()));
    EXPECT_EQ(Step(), TutorialStep::GachaResult);
    EXPECT_GE(Runtime().characters.size(), 4u) << "a whole squad";
    EXPECT_FALSE(Await(client->TutorialGachaDraw(gacha, 10)));
    EXPECT_FALSE(Await(client->TutorialGachaAccept()));

    auto const& best = **std::ranges::max_element(Runtime().characters, {}, [](auto const& pilot) { return pilot->MasterRow().rarity; });
    auto const alike = std::ranges::count_if(Runtime().characters, [&](auto const& pilot) { return pilot->MasterRow().attribute == best.MasterRow().attribute; });
    EXPECT_GE(alike, 2) << "the lessons give him a support";
}
