// How far the player is in the tutorial. The server keeps the step.
#pragma once

#include "utility/Singleton.h"

namespace ziz {

/// What begins at each step. Several things may share one.
struct TutorialStep
{
    enum : int
    {
        Init, AppSetup, NameEntry, SecondStory, IntroBattle,
        Gacha, HomeToGacha = Gacha, Download = Gacha,
        OrganizeCharacter, HomeToOrganize = OrganizeCharacter, GachaResult = OrganizeCharacter,
        OrganizeZur, OrganizeWeapon, OrganizeSupportCharacter, OrganizeDecide, OrganizeAuto,
        OrganizeEnd, HomeToQuest, QuestTopSideStories, QuestTopFirstTitle, QuestTopStory, QuestTopPrologue,
        StageSelect, Simulation, BattleEnd,
        End = 100
    };
};

/// For now every player has finished it.
class TutorialManager : public Extensions::Singleton<TutorialManager>
{
public:
    int Step() const { return step; }
    bool IsEnd() const { return step >= TutorialStep::End; }
    bool IsIntroBattle() const { return step == TutorialStep::IntroBattle; }
    /// Nothing has been downloaded yet.
    bool IsInBinary() const { return step < TutorialStep::Download; }
    /// The player has made his squads.
    bool IsOrganized() const { return step >= TutorialStep::OrganizeEnd; }

    void Update(int reached) { step = reached; }
    /// Goes on without telling the server.
    void LocalNext() { step += IsEnd() ? 0 : 1; }

    /// What a request reports that completes `completed`.
    int RequestTutorialStep(int /*completed*/) const { return TutorialStep::End; }

    /// The one that a new player draws from; 0 if there is none.
    static int GetTutorialGachaId();

private:
    int step = TutorialStep::End;
};

}
