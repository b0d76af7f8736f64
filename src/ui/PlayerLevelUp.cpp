#include "ui/PlayerLevelUp.h"

#include "app/window/DialogManager.h"
#include "data/quest/BattleResultData.h"
#include "data/runtime/RuntimeData.h"
#include "framework/effect/AnimationPlayer.h"
#include "platform/content/Animator.h"
#include "ui/TurningNumber.h"
#include "ui/kit/RowList.h"

namespace ziz {

namespace {

struct Benefit
{
    std::string_view text;
    int before = 0, after = 0;
};

class LevelUpBenefit : public Component
{
public:
    void Show(Benefit const& benefit)
    {
        text->SetText(std::string(benefit.text));
        change->SetActive(benefit.before != benefit.after);
        before->SetText(fmt::to_string(benefit.before));
        after->SetText(fmt::to_string(benefit.after));
    }

private:
    Ref<Text> text, before, after;
    Ref<SceneObject> change;

    FIELDS(LevelUpBenefit, text, before, after, change)
};
CONTENT_COMPONENT(LevelUpBenefit)

class PlayerLevelUpWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/PlayerLevelUp";

    void Prepare()
    {
        showSeType = SEType::None;
        auto const& status = RuntimeData::Instance()->userStatus;
        int const level = status.playerLevel();
        number->SetText(std::to_string(level - 1));
        TurnTo(number, std::to_string(level)).EndWith(Token()).Forget();

        // What the level before the new one gave, however many there were.
        auto const& below = Master::OrDefault(Master::PlayerExpMaster::GetLevel(level - 1));
        std::vector<Benefit> gains{{"■　燃料が最大まで回復しました。"}};
        if (below.staminaMax != status->staminaMax)
            gains.push_back({"■　燃料の最大値が上昇しました。", below.staminaMax, status->staminaMax});
        if (below.moneyCollectMax != status.MoneyDepositMax())
            gains.push_back({"■　資金回収の上限が上昇しました。", below.moneyCollectMax, status.MoneyDepositMax()});
        benefits->Show(gains);
    }

private:
    void OnStart() override { StartRoutine(Celebrate()).Forget(); }

    Task<> Celebrate()
    {
        int const level = RuntimeData::Instance()->userStatus.playerLevel();
        if (level % 10 == 0)
            Object().Get<Animator>()->Play(level % 100 == 0 ? "Hundredth" : "Tenth", 1);
        co_await Object().Get<AnimationPlayer>()->Play("LevelUp");
        Press(WindowResult::Ok);
    }

    Ref<Text> number;
    Ref<RowList<LevelUpBenefit>> benefits;

    FIELDS(PlayerLevelUpWindow, number, benefits)
};
CONTENT_COMPONENT(PlayerLevelUpWindow)

/// In the last battle.
bool HasPlayerLevelledUp()
{
    auto const& runtime = *RuntimeData::Instance();
    int const before = runtime.battleResultData.PlayerLevelBefore;
    return before != 0 && before != runtime.userStatus.playerLevel();
}

}

Task<> ShowPlayerLevelUp()
{
    if (!HasPlayerLevelledUp())
        co_return;
    RuntimeData::Instance()->battleResultData.PlayerLevelBefore = 0;
    co_await DialogManager::Open<PlayerLevelUpWindow>();
}

}
