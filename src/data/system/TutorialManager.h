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

class TutorialManager : public Extensions::Singleton<TutorialManager>
{
public:
    int Step() const { return step; }
    bool IsEnd() const { return step >= TutorialStep::End; }
    /// On the title nobody knows yet who plays.
    bool IsTeaching() const { return step > TutorialStep::Init && !IsEnd(); }
    bool IsIntroBattle() const { return step == TutorialStep::IntroBattle; }
    /// Nothing has been downloaded yet.
    bool IsInBinary() const { return step < TutorialStep::Download; }
    /// The player has made his squads.
    bool IsOrganized() const { return step >= TutorialStep::OrganizeEnd; }

    /// Not from the last lesson until the player is at home.
    bool IsMissionNotificationOpen() const { return isMissionNotificationOpen && IsEnd(); }

    /// So far the server knows whoever has just logged in.
    void LogIn(int reached) { step = std::max<int>(reached, TutorialStep::AppSetup); }
    /// What a request has told the server; 0 if it told nothing.
    void Update(int reached);
    /// Goes on without telling the server.
    void LocalNext() { Update(step + 1); }
    void HomeEnter() { isMissionNotificationOpen = true; }
    void Finish() { isMissionNotificationOpen = false; }

    /// What a request reports that completes `completed`; 0 if the player is elsewhere.
    int RequestTutorialStep(int completed) const { return completed == step && !IsEnd() ? step + 1 : 0; }

    /// The one that a new player draws from; 0 if there is none.
    static int GetTutorialGachaId();

private:
    void OnCreate() override;

    int step = TutorialStep::Init;
    bool isMissionNotificationOpen = true;
};

}
