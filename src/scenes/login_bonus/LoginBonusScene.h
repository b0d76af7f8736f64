// What each day's login brings, sheet by sheet: those of today are handed over, or all are looked at.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/LoginBonusSceneArgument.h"
#include "data/runtime/MissionData.h"
#include "scenes/login_bonus/LoginDay.h"
#include "ui/Speaker.h"
#include "ui/kit/PageTurner.h"
#include "ui/kit/RowList.h"

namespace ziz {

class LoginBonusView : public Component
{
public:
    /// `hasOthers`: the player may look at them, too.
    void Open(std::vector<data::rt::LoginBonus> wanted, int first, bool hasOthers);

    /// He has seen what there is.
    Event<> onClose;

private:
    void ShowSheet(size_t wanted);
    void ShowTitle(data::rt::LoginBonus const& bonus);
    void ShowGiver(data::rt::LoginBonus const& bonus);
    /// Sheet by sheet, as long as they are from today.
    Task<> HandOverAll();
    Task<> HandOver();
    void ShowPrize(Master::LoginBonusRewardRecord const* reward, std::string caption);
    void SayOf(Master::LoginBonusRewardRecord const* reward, bool isNext);

    std::vector<data::rt::LoginBonus> bonuses;
    size_t sheet = 0;
    bool hasArrows = false;

    Ref<Image> backgroundImage, bannerImage;
    Ref<Text> monthText, subText, endDateText;
    Ref<RowList<LoginDay>> week, month;
    Ref<SceneObject> operatorPicture, prize;
    Ref<Speaker> character;
    Ref<ItemIcon> rewardIcon;
    Ref<Text> rewardTitleText, rewardNameText, rewardAmountText;
    Ref<Button> fullScreenButton;
    Ref<PageTurner> arrows;

    FIELDS(LoginBonusView, backgroundImage, bannerImage, monthText, subText, endDateText, week, month, operatorPicture, prize, character, rewardIcon,
           rewardTitleText, rewardNameText, rewardAmountText, fullScreenButton, arrows)
};

class LoginBonusScene : public SceneBase<LoginBonusSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;
    void Enter(bool isSceneBack) override;

private:
    std::vector<data::rt::LoginBonus> Bonuses() const;
    void Close();

    bool hasBonuses = false;
};

}
