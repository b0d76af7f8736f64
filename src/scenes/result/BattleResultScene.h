// Whether the last battle was won, and which of its goals were reached.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/ActionPartResultSceneArgument.h"
#include "data/quest/BattleResultData.h"
#include "data/quest/BossRushData.h"
#include "scenes/simulation/AutoPlayCover.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// A goal of the battle.
class BattleTarget : public Component
{
public:
    void Show(std::string const& text, bool isReached);

private:
    Ref<Text> m_BattleTargets;
    Ref<Image> cell;
    Ref<SceneObject> lit, m_BattleTargetCheckMark;

    FIELDS(BattleTarget, m_BattleTargets, cell, lit, m_BattleTargetCheckMark)
};

class BattleResultView : public Component
{
public:
    void Prepare();
    void Enter();

    Event<> onNext;

private:
    void ShowVerdict(data::rt::BattleResultData const& result);
    void ShowGoals(data::rt::BattleResultData const& result);
    void ShowScore();
    void ShowBoss(data::rt::BossRushQuestData const& quest);
    void ShowSquad(data::rt::BattleResultData const& result);
    Task<> Sing();

    Ref<Image> place, m_ZurImage;
    Ref<SceneObject> rays, m_BattleTargetsObj, bossRushScoreObject, bossRushBonus, bossRushTotal, bossRushNewRecordObject;
    Ref<Text> stage, m_BattleEvaluations, words, bossRushScoreText, bossRushBonusText, bossRushTotalScoreText;
    Ref<RowList<BattleTarget>> targets;
    std::vector<Ref<Image>> person;
    Ref<Button> m_FullScreenTouch;
    Ref<AutoPlayCover> autoPlay;

    FIELDS(BattleResultView, place, m_ZurImage, rays, m_BattleTargetsObj, bossRushScoreObject, bossRushBonus, bossRushTotal,
           bossRushNewRecordObject, stage, m_BattleEvaluations, words, bossRushScoreText, bossRushBonusText, bossRushTotalScoreText, targets, person,
           m_FullScreenTouch, autoPlay)
};

class BattleResultScene : public SceneBase<ActionPartResultSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool) override { view->Enter(); }

private:
    void GoOn();

    Ref<BattleResultView> view;
};

}
