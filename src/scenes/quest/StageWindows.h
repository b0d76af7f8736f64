// What the sheet of a stage leads to: all that it gives, and another try.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/quest/StageSheet.h"

namespace ziz {

class StageRewardsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Rewards";

    void Prepare(std::vector<data::rt::StageReward> given, std::vector<data::rt::StageReward> dropped);

private:
    Ref<RowList<StageRewardIcon>> rewards, drops;
    Ref<SceneObject> rewardPart, dropPart;

    FIELDS(StageRewardsWindow, rewards, drops, rewardPart, dropPart)
};

/// Sells another try at hard stages. Ok once the player has it.
class ChallengePurchase : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "quest/Challenge";

    void Prepare();

protected:
    void OnPressed(WindowResult code) override;

private:
    Task<> Buy();

    Ref<Text> challengePurchaseLimit, nowDia;
    Ref<Label> price;

    FIELDS(ChallengePurchase, challengePurchaseLimit, nowDia, price)
};

}
