#include "scenes/quest/StageSheet.h"

#include "app/backkey/BackKeyManager.h"
#include "app/sound/SoundUtility.h"
#include "app/window/DialogManager.h"
#include "data/local/UserConfigData.h"
#include "data/pictures/PicturePaths.h"
#include "data/runtime/PlayerChanges.h"
#include "data/runtime/RuntimeData.h"
#include "framework/assets/ExternalResources.h"
#include "framework/store/LocalDataModel.h"
#include "scenes/quest/Sortie.h"
#include "scenes/quest/StageWindows.h"
#include "scenes/ranking/ClearTimes.h"
#include "ui/details/EnemyWindows.h"
#include "ui/details/RestrictionWindow.h"
#include "ui/kit/Marks.h"

namespace ziz {

CONTENT_COMPONENT(StageRewardIcon)
CONTENT_COMPONENT(StageGoal)
CONTENT_COMPONENT(StageSheet)

namespace {

/// The strongest that anybody has met; 0 if nobody has met any.
int Strongest(std::vector<data::rt::StageEnemy> const& enemies)
{
    auto const strength = [](data::rt::StageEnemy const& one) { return one.isUnknown ? 0 : one.enemy->hpMax; };
    auto const found = std::ranges::max_element(enemies, {}, strength);
    return found == enemies.end() || found->isUnknown ? 0 : found->enemy->id;
}

Color ColorOf(SlotType type)
{
    switch (type)
    {
    case SlotType::Clear:
    case SlotType::Star3: return ParseColor("lamp").value();
    case SlotType::Fixed: return ParseColor("bad").value();
    default: return ParseColor("sand").value();
    }
}

/// Those of a single battle do. In a boss rush the score counts.
bool HasClearTimes(SortieStage const& stage)
{
    return stage.type != QuestType::Bossrush && !stage.demands.hasMap && stage.demands.battleStageId > 0;
}

}

void StageRewardIcon::Show(data::rt::StageReward const& reward)
{
    item->Show(reward.item);
    item->SetGot(reward.isReceived);
    rewardType->SetText(reward.when);
    rewardType->SetTextColor(ColorOf(reward.item.slotType));
}

void StageGoal::Show(SortieStage::Goal const& goal)
{
    title->SetText(goal.title);
    title->SetColor(ParseColor(goal.isReached ? "sand" : "mist").value());
    lit->SetActive(goal.isReached);
}

void StageSheet::OnWake()
{
    MaskButton->onClick.Subscribe(*this, [this] { Close(); });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::Screen, [this] {
        Close();
        return !stays;
    });
    AppearEnemyButton->onClick.Subscribe(*this, [this] { DialogManager::Open<EnemiesWindow>(shown->enemies).Forget(); });
    RestrictionMarkButton->onClick.Subscribe(*this, [this] { DialogManager::Open<QuestRestrictionWindow>(shown->demands.conditions).Forget(); });
    RewardListOpenButton->onClick.Subscribe(*this, [this] { DialogManager::Open<StageRewardsWindow>(shown->rewards, shown->drops).Forget(); });
    rankingButton->OnClick(*this, &StageSheet::ShowRecords);
    OrganizePrepareLaunchButton->OnClick(*this, &StageSheet::GoOn);
    PlayerChanges::Instance().onChanged.Subscribe(*this, [this](PlayerParts changed) {
        if (changed.Has(PlayerPart::Quests))
            Renew();
    });
    storyToggle->onValueChanged.Subscribe(*this, [](bool isOn) {
        auto const options = LocalDataModel::Get<LocalData::UserConfigData>();
        options->forceStoryPlay = isOn;
        options->Save();
    });
}

void StageSheet::Open(QuestType type, int stageId)
{
    shown = SortieStage::Find(type, stageId);
    if (!shown)
        return Close();
    if (!IsOpen() && !stays)
        SoundUtility::PlaySE(SEType::Open);
    SetActive(true);
    ShowStage(*shown);
    ShowExtras(*shown);
}

void StageSheet::Close()
{
    if (!IsOpen() || stays)
        return;
    // The back button of the screen is heard by itself.
    if (!SoundUtility::HasPlayedSE())
        SoundUtility::PlaySE(SEType::BackButton);
    SetActive(false);
}

/// Its day may be over.
void StageSheet::Renew()
{
    if (!IsOpen())
        return;
    shown = SortieStage::Find(shown->type, shown->id);
    if (!shown)
        return SetActive(false);
    ShowStage(*shown);
    ShowExtras(*shown);
}

void StageSheet::ShowStage(SortieStage const& stage)
{
    hex->SetText(stage.number);
    playableTimes->SetText(stage.tries);
    subTitleText->SetText(stage.title);
    attribute->SetActive(stage.attribute != AttributeType::ALL);
    attribute->SetSprite(Marks::Attribute(stage.attribute));
    victoryConditionsText->SetText(stage.victory);
    loseConditionsText->SetText(stage.defeat);
    goals->Show(stage.goals);
    ExternalResources::Show(enemy, PicturePaths::Enemy(Strongest(stage.enemies), EnemyPicture::Illust)).Forget();
    AppearEnemyButton->SetText(fmt::format("現れる敵 {}種", stage.enemies.size()));

    bool const isShort = RuntimeData::Instance()->userStatus.Stamina() < stage.demands.fuel;
    price->SetText(stage.type == QuestType::Bossrush ? "" : std::to_string(stage.demands.fuel));
    price->SetTextColor(ParseColor(isShort ? "signal" : "ink").value());
}

void StageSheet::ShowExtras(SortieStage const& stage)
{
    constexpr size_t most = 5;
    rewards->Show(stage.rewards | std::views::take(most));
    rewardRow->SetActive(!stage.rewards.empty() || !stage.drops.empty());
    divider->SetActive(rewardRow->IsActiveSelf());
    RestrictionMarkButton->SetActive(!stage.demands.conditions.empty());
    rankingButton->SetActive(HasClearTimes(stage));
    extras->SetActive(!stage.goals.empty() || !stage.demands.conditions.empty() || HasClearTimes(stage));

    storyToggle->SetActive(stage.isCleared && stage.hasStory);
    storyToggle->SetIsOnWithoutNotify(LocalDataModel::Get<LocalData::UserConfigData>()->forceStoryPlay);
}

/// Towers have floors of the same name.
Task<> StageSheet::ShowRecords()
{
    auto const tower = shown->type == QuestType::Hive ? shown->demands.title + "　" : "";
    return ShowClearTimes(shown->demands.battleStageId, tower + shown->title);
}

Task<> StageSheet::GoOn()
{
    co_await SortieTo(*shown);
    if (RuntimeData::Instance())
        Renew();
}

}
