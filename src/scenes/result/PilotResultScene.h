// What the player and his pilots learnt in a battle, and what it paid.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ActionPartResultPirotSceneArgument.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/SortieData.h"
#include "scenes/result/GrowthGauge.h"
#include "scenes/simulation/AutoPlayCover.h"
#include "ui/kit/RowList.h"
#include "ui/kit/UnitCard.h"

namespace ziz {

/// A pilot with his growth.
class PilotGrowth : public Component
{
public:
    void Show(data::rt::Character const& pilot, data::rt::BattleResultData const& result);
    GrowthGauge& Growth() const { return *growth; }

private:
    Ref<UnitCard> card;
    Ref<Text> pilotName;
    Ref<GrowthGauge> growth;

    FIELDS(PilotGrowth, card, pilotName, growth)
};

/// So much of a currency.
class Earning : public Component
{
public:
    void Show(std::string const& picture, int amount);

private:
    Ref<Image> icon;
    Ref<Text> pointText;

    FIELDS(Earning, icon, pointText)
};

using Pilots = std::vector<std::shared_ptr<data::rt::Character>>;

class PilotResultView : public Component
{
public:
    /// What the player and his purse gained stands on the first page only.
    void Prepare(data::rt::BattleResultData const& result, Pilots const& squad, bool isFirstPage);
    void Enter(bool isWon);

    Event<> onNext, onReport;

private:
    void ShowPlayer(data::rt::BattleResultData const& result);
    void ShowPilots(data::rt::BattleResultData const& result, Pilots const& squad);
    void ShowEarnings(data::rt::BattleResultData const& result);
    std::vector<GrowthGauge*> Gauges() const;
    /// True if some were still growing.
    bool CompleteGrowth();
    Task<> GoOnByItself();

    bool hasEntered = false;  ///< who comes back from the report has seen everything grow

    Ref<Image> leader, m_PlayerIcon;
    Ref<Text> leaderName, m_PlayerName;
    Ref<GrowthGauge> leaderGrowth, playerGrowth;
    Ref<SceneObject> leaderPanel, m_PlayerInfo;
    Ref<RowList<PilotGrowth>> pilots;
    Ref<RowList<Earning>> m_AcquisitionPoints;
    Ref<Button> m_NextButton, m_DamageReportButton;
    Ref<AutoPlayCover> autoPlay;

    FIELDS(PilotResultView, leader, m_PlayerIcon, leaderName, m_PlayerName, leaderGrowth, playerGrowth, leaderPanel, m_PlayerInfo, pilots, m_AcquisitionPoints,
           m_NextButton, m_DamageReportButton, autoPlay)
};

class PilotResultScene : public SceneBase<ActionPartResultPirotSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    Task<> GoOn();

    Ref<PilotResultView> view;
    bool isLeaving = false;
};

}
