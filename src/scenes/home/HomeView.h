#pragma once

#include "app/scene/SceneBase.h"
#include "platform/ui/Button.h"
#include "scenes/home/HomeMenu.h"
#include "scenes/home/HomePilot.h"
#include "scenes/home/HomeProfile.h"
#include "scenes/home/HomeSideMenu.h"
#include "scenes/home/HomeViewModel.h"
#include "ui/Banners.h"
#include "ui/kit/HeaderBar.h"

namespace ziz {

/// Everything begins here: the player sees what is new, and every way leads on.
class HomeView : public ViewBase<HomeViewModel>
{
public:
    void Prepare();
    /// Whenever the player sees it. What he has done on a screen above it comes in.
    void Enter();

private:
    void OnWake() override;
    void OnUpdate() override;
    void BindWays();
    Task<> Welcome();
    Task<> CatchUp();
    void ShowPilot();
    void ShowNextStage();
    void ShowGacha();
    void ShowEvent();
    void ShowNews();

    bool isNew = false;  ///< not seen since it was prepared
    bool hasLeftQuest = false, hasSeenHelp = false;
    int expeditionsBack = 0;

    Ref<HomeProfile> profileButton;
    Ref<HomePilot> homeCharacter;
    Ref<HomePilotValues> homeCharacterParameter;
    Ref<Banners> bannerView;
    Ref<HomeMenu> homeMenu;
    Ref<HomeSideMenu> sideMenu;
    Ref<HeaderBar> headerBar;
    Ref<Button> helpButton, configButton, menuBtn;
    Ref<SceneObject> infoMark;

    Ref<Button> loginBonusButton, beginnerMissionButton, campaignButton, wikiButton, videoStreamingButton;
    Ref<Button> questButton, nextStageButton, bossRushButton, formationButton, hangerButton, gachaButton, eventButton;
    Ref<Button> expeditionButton, missionButton, albumButton, warehouseButton, friendButton;
    Ref<Button> shopButton, exchangeButton, informationButton, mailBoxButton;

    Ref<Text> stageIDText, gachaEnd, eventPeriod;
    Ref<Label> eventLeft;
    Ref<SceneObject> stageCleared, advertisedGacha, plainGacha;
    Ref<Image> gachaPicture, eventPicture;

    FIELDS(HomeView, profileButton, homeCharacter, homeCharacterParameter, bannerView, homeMenu, sideMenu, headerBar, helpButton, configButton,
           menuBtn, infoMark, loginBonusButton, beginnerMissionButton, campaignButton, wikiButton, videoStreamingButton, questButton,
           nextStageButton, bossRushButton, formationButton, hangerButton, gachaButton, eventButton, expeditionButton, missionButton,
           albumButton, warehouseButton, friendButton, shopButton, exchangeButton, informationButton, mailBoxButton, stageIDText,
           gachaEnd, eventPeriod, eventLeft, stageCleared, advertisedGacha, plainGacha, gachaPicture, eventPicture)
};

}
