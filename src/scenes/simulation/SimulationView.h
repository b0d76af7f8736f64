// The screen of a quest's map: it shows what the map's course asks for, and lets the player decide.
#pragma once

#include "data/quest/LastStage.h"
#include "platform/ui/Toggle.h"
#include "scenes/simulation/AutoPlayCover.h"
#include "scenes/simulation/MapField.h"
#include "scenes/simulation/MapSwap.h"
#include "scenes/simulation/MapWindows.h"
#include "scenes/simulation/RepeatControls.h"
#include "scenes/simulation/SquadStatus.h"
#include "ui/kit/ScreenHeader.h"

namespace ziz {

class SimulationView : public Component, public Simulation::MapHost
{
public:
    void Prepare(data::rt::LastStage const& stage, std::shared_ptr<data::rt::SimulationMap> shown, bool isFromBattle);
    void Enter();

private:
    using Piece = Simulation::Piece;

    bool IsAutomatic() const override;
    Task<Simulation::MapOrder> NextOrder() override;
    Task<Simulation::SwapAnswer> AskSwap(int other) override;
    void Refresh() override;
    Task<> Move(Piece piece, int square, Simulation::Standing standing, float seconds) override;
    Task<> Swap(Piece one, Piece other, float seconds) override;
    Task<> Fall(Piece piece) override;
    Task<> Heal(int squad, int percent) override;
    Task<> Pause(float seconds) override;
    Task<> PlayStories(SimulationAdvCondition condition, int param1) override;
    Task<> ShowLevelUp() override;
    Task<bool> Meet(Simulation::Encounter encounter) override;

    void OnEnable() override;
    void OnUpdate() override;

    Task<> Play();
    void PlayMusic();
    Task<> Open();
    Task<bool> ConfirmBattle(Simulation::Encounter encounter);
    Task<bool> HasFuelFor(int squad);
    /// The quest is repeated no more, even if the player stays after all.
    void TurnBack(bool isToHome);
    Task<> AskRetreat(bool isToHome);
    Task<> ShowMission();
    /// These hold the map for good, so that the quest ends once.
    Task<> Fail(bool isToHome);
    Task<> LeaveEvent();
    Task<> EndQuest(bool isToHome);
    static Task<> ShowBand(Ref<SceneObject> band, std::string small, std::string large, float seconds);
    /// Ends when no window holds the map, and no other screen lies over it.
    Task<> Free();

    void Give(Simulation::MapOrder order);
    void SetAutoPlay(bool isOn);

    std::optional<data::rt::LastStage> stage;
    std::shared_ptr<data::rt::SimulationMap> map;
    std::unique_ptr<Simulation::MapPlay> play;
    Task<> course;
    std::optional<Completion<Simulation::MapOrder>> order;  ///< while the player is to say what happens
    int windows = 0;                                        ///< that hold the map
    bool isTelling = false;                                 ///< a story
    bool isWary = false;                                    ///< a battle here came to nothing: from now on he sees whom he meets
    std::string_view waitedFor;
    double waitingSince = 0;

    Ref<ScreenHeader> header;
    Ref<MapField> field;
    Ref<RepeatControls> frame;
    Ref<SceneObject> turn, band, healed;
    Ref<Text> m_ElapsedTurnText;
    Ref<RowList<MapGoal>> m_ClearEvaluations;
    Ref<Button> m_MissionInfoButton, m_AutoButton, m_EndTurn;
    Ref<AutoPlayCover> autoPlay;
    Ref<Toggle> m_SkipButton;
    Ref<SquadStatus> squad;
    Ref<MapSwap> swap;

    FIELDS(SimulationView, header, field, frame, turn, band, healed, m_ElapsedTurnText, m_ClearEvaluations, m_MissionInfoButton, m_AutoButton,
           m_EndTurn, autoPlay, m_SkipButton, squad, swap)
};

}
