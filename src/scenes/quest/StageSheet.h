// The sheet of a stage, over the screen on which the player chose it.
#pragma once

#include "platform/ui/Toggle.h"
#include "scenes/quest/SortieStage.h"
#include "ui/kit/ItemIcon.h"
#include "ui/kit/Label.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Something that a stage gives, and when.
class StageRewardIcon : public Component
{
public:
    void Show(data::rt::StageReward const& reward);

private:
    Ref<ItemIcon> item;
    Ref<Label> rewardType;

    FIELDS(StageRewardIcon, item, rewardType)
};

/// What earns a star.
class StageGoal : public Component
{
public:
    void Show(SortieStage::Goal const& goal);

private:
    Ref<SceneObject> lit;
    Ref<Text> title;

    FIELDS(StageGoal, lit, title)
};

class StageSheet : public Component
{
public:
    /// Also for another stage while it is open.
    void Open(QuestType type, int stageId);
    void Close();
    bool IsOpen() const { return Object().IsActive(); }

    bool stays = false;  ///< as a part of its screen

private:
    void OnWake() override;
    void ShowStage(SortieStage const& stage);
    void ShowExtras(SortieStage const& stage);
    /// With what the server has told meanwhile.
    void Renew();
    Task<> GoOn();
    Task<> ShowRecords();

    std::optional<SortieStage> shown;

    Ref<Button> MaskButton, AppearEnemyButton, RestrictionMarkButton, RewardListOpenButton, rankingButton, OrganizePrepareLaunchButton;
    Ref<Image> enemy, attribute;
    Ref<Label> hex, playableTimes, price;
    Ref<SceneObject> extras, rewardRow, divider;
    Ref<Text> subTitleText, victoryConditionsText, loseConditionsText;
    Ref<RowList<StageGoal>> goals;
    Ref<RowList<StageRewardIcon>> rewards;
    Ref<Toggle> storyToggle;

    FIELDS(StageSheet, stays, MaskButton, AppearEnemyButton, RestrictionMarkButton, RewardListOpenButton, rankingButton,
           OrganizePrepareLaunchButton, enemy, attribute, hex, playableTimes, price, extras, rewardRow, divider, subTitleText,
           victoryConditionsText, loseConditionsText, goals, rewards, storyToggle)
};

}
